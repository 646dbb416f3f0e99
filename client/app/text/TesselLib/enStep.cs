namespace TesselLib;

/// <summary>The steps of a dialog, from its opening to its end.</summary>
public enum enStep
{
    None, StartOpenFilterAnim, PlayingOpenFilterAnim, StartOpenDialogAnim, PlayingOpenDialogAnimFirst,
    PlayingOpenDialogAnim, Display, StartCloseDialogAnim, PlayingCloseDialogAnimFirst, PlayingCloseDialogAnim,
    StartCloseFilterAnim, PlayingCloseFilterAnim, Fin,
}
