/*
 * Draws the screen from which a sheet is picked and sent off to be checked, and leaves the work to
 * `useSheetStart`. The hook holds the picked file, the busy flags and the problem to show; the
 * buttons only call its functions, and each change of its state draws the screen anew. Control
 * runs from picking a file, through the service's check, to `onChecked`, which takes the checked
 * rows onward. The template download runs beside this and needs no file. Both requests need an
 * open store: without one their buttons do nothing.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { InfoBanner } from '../../banners/InfoBanner';
import { SoftActionButton } from '../../buttons/SoftActionButton';
import { ProblemDialog } from '../../dialogs/ProblemDialog';
import { Shut } from '../../feedback/Shut';
import { Icon } from '../../surfaces/Icon';
import { IconTile } from '../../surfaces/IconTile';
import { FormScreen } from '../../surfaces/Screen';
import { SurfaceCard } from '../../surfaces/SurfaceCard';
import { SectionTitle } from '../../text/Texts';
import { fonts, useGlass } from '../../theme';
import { InstructionRow } from './InstructionRow';
import { type OnChecked, type SheetService, useSheetStart } from './useSheetStart';

interface SheetStartScreenProps {
  /** "Import Customers". */
  title: string;
  subtitle: string;
  /**
   * Shown in this order and numbered from 1. Each text is also the React key of its row, so no two
   * may be the same.
   */
  instructions: readonly string[];
  /** A hint under the instructions. */
  note?: string | null | false;
  /** "Review Customers". */
  reviewLabel: string;
  /**
   * Both its calls get the id of the open store; the check also gets the picked file.
   */
  service: SheetService;
  /**
   * Called only when the check found at least one row and this screen is still in focus. An empty
   * result ends in an alert instead, and a refused or lost check in the dialog below.
   */
  onChecked: OnChecked;
  /** Another file may be picked while one is being checked. */
  picksWhileChecking?: boolean;
  /** A section of its own between the instructions and the upload. */
  beforeUpload?: ReactNode;
  /** What is to be chosen before the file. */
  uploadOptions?: ReactNode;
}

/** The first step of an import: explains the file, takes it, and has the service check it. */
export function SheetStartScreen({
  title,
  subtitle,
  instructions,
  note,
  reviewLabel,
  service,
  onChecked,
  picksWhileChecking = false,
  beforeUpload,
  uploadOptions,
}: SheetStartScreenProps) {
  const navigation = useNavigation();
  const glass = useGlass();
  // Leaving this screen for good, or picking another file, ends the draft that belongs to the
  // current file, and with it what was held under that name.
  const start = useSheetStart(service, onChecked);
  // `file` is null until a pick passes the checks on name and size. A cancelled or rejected pick
  // leaves the earlier file in place.
  const { file, checking, gettingTemplate } = start;
  const tone = file ? glass.titleColor : glass.mutedFg;
  return (
    <FormScreen title={title} onBackPress={navigation.goBack}>
      <SurfaceCard style={styles.head}>
        <IconTile icon="file-table-outline" size={72} radius={24} iconSize={36} />
        <Text style={[styles.title, { color: glass.titleColor }]}>{title}</Text>
        <Text style={[styles.subtitle, { color: glass.mutedFg }]}>{subtitle}</Text>
      </SurfaceCard>

      <SectionTitle>Instructions</SectionTitle>
      <SurfaceCard>
        {instructions.map((text, index) => (
          <InstructionRow key={text} number={index + 1} text={text} />
        ))}
        {note ? <InfoBanner icon="information-outline">{note}</InfoBanner> : null}
        <SoftActionButton
          icon="file-download-outline"
          label={gettingTemplate ? 'Getting template...' : 'Download Excel Template'}
          busy={gettingTemplate}
          onPress={start.downloadTemplate}
        />
      </SurfaceCard>

      {beforeUpload}

      <SectionTitle>Upload File</SectionTitle>
      <SurfaceCard style={styles.upload}>
        {/* The review opens for what the file was checked with. */}
        <Shut when={checking}>{uploadOptions}</Shut>
        <SoftActionButton
          icon="file-document-outline"
          label="Select Excel or CSV File"
          variant="ghost"
          disabled={checking && !picksWhileChecking}
          onPress={start.pickDocument}
        />
        <View style={styles.file}>
          <Icon
            name={file ? 'check-circle-outline' : 'file-question-outline'}
            size={20}
            color={file ? glass.successSoftFg : glass.mutedFg}
          />
          <Text numberOfLines={1} style={[styles.fileName, { color: tone }]}>
            {file?.name ?? 'No file selected'}
          </Text>
        </View>
        <SoftActionButton
          icon="arrow-right-circle-outline"
          label={checking ? 'Checking file...' : reviewLabel}
          size="lg"
          busy={checking}
          disabled={!file}
          onPress={start.continueToPreview}
        />
      </SurfaceCard>
      <ProblemDialog problem={start.problem} onClose={start.closeProblem} />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: 6 },
  title: { fontFamily: fonts.heading, fontSize: 18, textAlign: 'center', marginTop: 6 },
  subtitle: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  upload: { gap: 12 },
  file: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
  fileName: { flex: 1, fontFamily: fonts.medium, fontSize: 14 },
});
