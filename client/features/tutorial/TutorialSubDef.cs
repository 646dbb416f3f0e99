namespace Quorel.Features.Tutorial;

public static class TutorialSubDef
{
    /// <summary>The features with pages of help. The player's record has a bit for each one that was seen.</summary>
    public enum ScreenType
    {
        MyPage = 1, Rookie, Acting_Top, Digest_UnitSel, Show_UnitSel, Member_Top, Practice, Training, Evolution, Arbeit,
        Title, Jukebox, Main_Tutorial_Acting_TOP, Main_Tutorial_MyPage, Challenge, Event_Top, Acting_Week,
        EventCamp_Top, EventEtude_Top, EventEtude_UnitSel, OhineriChance, DataBackup, YellEvent_01, YellEvent_02,
        StoryCampaign, GrowEvent, Digest_UnitSel02, OutingEvent, RevivalEvent_EventTop, RevivalEvent_EventTop_Season,
        RevivalEvent_Choice,
    }
}

/// <summary>The pages of help, by feature.</summary>
public sealed class TutorialSubInfoAsset
{
    public const string AssetPath = "DataAsset/Tutorial/TutorialSubInfo.asset";

    /// <param name="pathImage">The name of a picture, or empty.</param>
    public sealed record Guide(string pathImage, string text);

    /// <param name="pathUI">If this isn't empty, a hand points at the help's picture. The path isn't used.</param>
    public sealed record GuideData(int id, string pathUI, List<Guide> guides);

    public List<GuideData> guides = [];
}
