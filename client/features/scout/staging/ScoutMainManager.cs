using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene;
using System.Collections;

namespace Quorel.Features.Scout.Staging;

/// <summary>
/// Plays the arrival: they wait on the gangway until somebody taps, come down, light their lamps, go in, and stand behind the door one after another.
/// A tap shortens the waiting, never the person; skipping lets the curtain fall over everything.
/// </summary>
public sealed class ScoutMainManager : BaseReelManager<ScoutMainManager>
{
    const string Tag = AppSceneScoutMain.TagName, Sequences = "Prefab/3D/ScoutMain/Sequence/Controller/Scout_", Sounds = "DataAsset/Scout/ScoutSound.asset",
        OwnerOnStage = "Link_SdChr03/SdChr00", OwnerAtDoor = "Link_SdChr/SdChr00";

    /// <summary>In seconds.</summary>
    const float RailTime = 0.7f;

    /// <summary>How each comes down the gangway: steadily, late, or politely.</summary>
    static readonly Dictionary<int, string> s_down = new()
    {
        [1] = "020", [2] = "021", [3] = "020", [4] = "021", [5] = "020", [6] = "020", [7] = "021", [8] = "022", [9] = "022", [10] = "021", [11] = "020",
    };

    readonly Dictionary<string, ReelSequence> m_made = [];
    List<ReelSequence> m_playing = [];
    ScoutStage m_stage = null!;
    ScoutCutIn m_cutIn = null!;
    ScoutMainUI m_ui = null!;

    /// <summary>A tap may end what plays now.</summary>
    bool m_tappable;
    bool m_tapped, m_skipped;

    MScoutObject m_scout = null!;
    IReadOnlyList<ItemEventInfoObject> m_arrivals = [];

    public static void Download(IEnumerable<ItemEventInfoObject> arrivals)
    {
        SysDownload.Download(Tag, ScoutStage.Path, ScoutStage.GuestPath, ScoutCutIn.Path, ScoutMainUI.Path, Sounds, AppSceneScout.PathBannerBlank);
        SysDownload.Download(ScoutCutIn.Paths, Tag);
        SysDownload.Download(SysSound.GetScoutSe(), Tag);
        SysDownload.Download(SysSound.GetPeformanceSe(1), Tag);
        foreach (string name in Names()) AppResourceManager.Download($"{Sequences}{name}.prefab", Tag);
        foreach (var one in arrivals)
        {
            var card = SysMaster.GetCardObject(one.option_id ?? 0)!;
            SysDownload.Download(Tag, SysPath.GetCard20(card.card_id), SysPath.GetSdChr(card.card_id));
            if (card.rarity == (int)Sys.Rarity.SSR) SysDownload.Download(SysSound.GetScoutVoice(card.chara_id), Tag);
        }
    }

    static IEnumerable<string> Names() =>
    [
        .. from stage in (string[])["000", "010", "020", "021", "030", "031", "032", "033", "040", "041", "050_1", "050_2", "050_3", "053_1", "053_2", "060"] select "Stage_" + stage,
        .. from kind in Enumerable.Range(50, 4) from part in Enumerable.Range(1, 3) select $"CutIn_0{kind}_0{part}",
        .. from kind in Enumerable.Range(50, 4) from part in Enumerable.Range(1, 3) select $"SdChr_0{kind}_0{part}",
        .. from guest in (string[])["000", "020", "021", "022", "030", "031", "032", "033", "034", "035", "036", "037", "038", "039", "03A", "040", "041", "042", "043", "044", "045"]
           select "SdChr_" + guest,
    ];

    protected override void onDestroy()
    {
        foreach (var thing in (SceneObject?[])[m_stage?.Object, m_cutIn?.Object, m_ui?.Object]) thing.Live()?.Discard();
    }

    /// <summary>Sets the stage; nothing moves yet.</summary>
    public void Prepare(MScoutObject scout, IReadOnlyList<ItemEventInfoObject> arrivals)
    {
        (m_scout, m_arrivals) = (scout, arrivals);
        m_stage = AppUIManager.CreateInstance(ScoutStage.Path, App.UI.Main, Tag).Get<ScoutStage>()!;
        m_stage.Dress(scout, arrivals);
        m_cutIn = AppUIManager.CreateInstance(ScoutCutIn.Path, App.UI.Main, Tag).Get<ScoutCutIn>()!;
        m_cutIn.Object.Active = false;
        m_ui = AppUIManager.CreateInstance(ScoutMainUI.Path, App.UI.Front, Tag).Get<ScoutMainUI>()!;
        m_ui.Listen(Tap, Skip);
        SetSdChrObject([.. m_stage.Guests.Select(static guest => guest.Figure)]);
        AddSoundData(Sounds, new ScoutCueSound(), Tag);
    }

    public IEnumerator Play()
    {
        bool one = m_stage.Guests.Count == 1, paid = m_scout.scout_type != (int)Sys.ScoutType.Friend;
        var best = m_stage.Guests.Max(static guest => guest.Rarity);

        m_tappable = true;
        yield return Group(Stage("000"), Guests(static _ => "000"), endless: true);
        m_tappable = false;
        yield return Group(Stage("010"), []);
        m_ui.ShowSkip();
        m_tappable = true;
        yield return Group(Stage(one ? "021" : "020"), Guests(static guest => s_down[guest.Place]));
        // Who can't wait for them to come down needn't wait for their lamps either.
        if (!m_tapped && !m_skipped)
            yield return Group(Stage((paid, best) switch { (true, >= Sys.Rarity.SR) => "030", (true, _) => "031", (false, >= Sys.Rarity.R) => "032", _ => "033" }), Guests(guest => LampsOf(guest.Rarity, guest.Place <= 5, paid, one)));
        if (!m_skipped) yield return Group(Stage(one ? "041" : "040"), Guests(static guest => InOf(guest.Rarity, guest.Place <= 5)));
        for (int i = 0; i < m_arrivals.Count && !m_skipped; i++)
            yield return AtTheDoor(SysMaster.GetCardObject(m_arrivals[i].option_id ?? 0)!, i);

        m_tappable = false;
        m_ui.End();
        var curtain = Stage("060");
        curtain.Play();
        // Behind the curtain the door goes.
        while (curtain.Time < 0.42f) yield return null;
        m_cutIn.Object.Active = false;
        while (!curtain.IsFinished) yield return null;
        // The lamps on the rail say who has come.
        for (float time = 0; time < RailTime; time += AppTime.deltaTime) yield return null;
    }

    /// <summary>Somebody comes, stays until a tap, and goes.</summary>
    IEnumerator AtTheDoor(MCardObject card, int number)
    {
        m_cutIn.Show(card.card_id, m_arrivals[number].new_flag == 1, number, m_arrivals.Count);
        bool star = card.rarity == (int)Sys.Rarity.SSR;
        string kind = $"0{49 + Math.Clamp(card.rarity, 1, 4)}";
        m_tappable = true;
        yield return Group(Made($"CutIn_{kind}_01"), [Stage(star ? "053_1" : "050_1"), Door(kind, 1)]);
        if (m_skipped) yield break;
        var voice = star ? Speak(card.chara_id) : null;
        yield return Group(Made($"CutIn_{kind}_02"), [Stage(star ? "053_2" : "050_2"), Door(kind, 2)], endless: true);
        if (voice != null) AppCueSheetManager.Instance?.removeCueSheet(voice);
        if (m_skipped) yield break;
        // Nobody's bow can be tapped away.
        m_tappable = false;
        yield return Group(Made($"CutIn_{kind}_03"), [Stage("050_3"), Door(kind, 3)]);
    }

    static string? Speak(int chara)
    {
        var sheet = SysSound.GetScoutVoice(chara);
        AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false, sheet.cueSheetPath)?.playVoice("0");
        return sheet.cueSheetName;
    }

    /// <summary>Plays sequences from the same frame on, until the first one ends or a tap has them end at once.</summary>
    /// <param name="endless">Only a tap ends them.</param>
    IEnumerator Group(ReelSequence judge, List<ReelSequence> beside, bool endless = false)
    {
        m_tapped = false;
        m_playing = [judge, .. beside];
        foreach (var one in m_playing) one.Play();
        while (!m_tapped && !m_skipped && (endless || !judge.IsFinished)) yield return null;
        foreach (var one in m_playing)
        {
            one.Pause();
            if (m_skipped || one.IsFinished) continue;
            // All stands as if it had been watched.
            one.Speed = ReelSequence.Skipping;
            one.Play(one.Length);
            one.Speed = ReelSequence.DefaultSpeed;
            one.Pause();
        }
    }

    void Tap()
    {
        if (m_tappable) m_tapped = true;
    }

    void Skip()
    {
        AppBasicCueSheet.ClickPlay();
        m_skipped = true;
    }

    ReelSequence Stage(string name) => Made("Stage_" + name);

    /// <summary>A sequence of the stage, made once.</summary>
    ReelSequence Made(string name)
    {
        if (m_made.TryGetValue(name, out var made)) return made;
        return m_made[name] = AppUIManager.CreateInstance(Sequences + name, Object, Tag).Get<ReelSequence>()!;
    }

    /// <summary>The same part for everybody on the gangway, each in their own way.</summary>
    List<ReelSequence> Guests(Func<(SceneObject Figure, int Place, Sys.Rarity Rarity), string> part) => [.. m_stage.Guests.Select(guest =>
    {
        var sequence = AppUIManager.CreateInstance($"{Sequences}SdChr_{part(guest)}", Object, Tag).Get<ReelSequence>()!;
        sequence.SetOwner(OwnerOnStage, guest.Figure);
        return sequence;
    })];

    ReelSequence Door(string kind, int part)
    {
        var sequence = Made($"SdChr_{kind}_0{part}");
        sequence.SetOwner(OwnerAtDoor, m_cutIn.Figure);
        return sequence;
    }

    static string LampsOf(Sys.Rarity rarity, bool front, bool paid, bool one) => (rarity, paid) switch
    {
        (>= Sys.Rarity.SR, true) => one ? "038" : front ? "031" : "030",
        (>= Sys.Rarity.SR, false) => front ? "03A" : "039",
        (Sys.Rarity.R, true) => front ? "033" : "032",
        (Sys.Rarity.R, false) => front ? "035" : "034",
        _ => front ? "037" : "036",
    };

    static string InOf(Sys.Rarity rarity, bool front) => rarity switch
    {
        >= Sys.Rarity.SR => front ? "041" : "040",
        Sys.Rarity.R => front ? "042" : "043",
        _ => front ? "044" : "045",
    };

    protected override void Paused(bool away)
    {
        foreach (var one in m_playing)
            if (away) one.Pause();
            else one.Resume();
    }
}
