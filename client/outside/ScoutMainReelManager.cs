using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Cutscene;
using Quorel.Features.Scout.Staging;

namespace Quorel.Outside;

/// <summary>
/// Plays the arrival after a draw, for developers: with any characters, and without a real draw. The sequences are set
/// on this component, which begins when it is added.
/// </summary>
public sealed class ScoutMainReelManager : BaseReelManager<ScoutMainReelManager>
{
    /// <summary>A character who may arrive, as shown on one of the character's cards.</summary>
    public sealed record SetChar(int charId, int variationNo = 1);

    /// <param name="plaseNo">A place on the gangway, from 1.</param>
    public sealed record SeqChrInfo(int plaseNo, ReelSequence chrSequence);

    /// <summary>A stage of the arrival, with a sequence for each guest. It ends with the stage's sequence.</summary>
    public sealed record SeqClass(ReelSequence stageSequence, params SeqChrInfo[] chrSequenceInfo);

    /// <summary>The first stage, which may also have sequences of doors.</summary>
    public sealed record SeqStage0(ReelSequence stageSequence,
        SeqChrInfo[] chrSequenceInfo, ReelSequence[] cutInSequence);

    /// <summary>The stage in which the guests come to the door, one after another.</summary>
    public sealed record SeqStage5(params SeqCutInClass[] cutInSequence);

    /// <summary>The last stage, after which nothing plays.</summary>
    public sealed record SeqStage6(ReelSequence stageSequence, params ReelSequence[] cutInSequence);

    /// <summary>The sequences for a guest who comes, stays or goes. They end with that of the door.</summary>
    public sealed record SeqCutInInfoClass(ReelSequence stageSequence,
        ReelSequence cutInSequence, ReelSequence sdChrSequence);

    /// <summary>A guest at the door. Without the flag the arrival ends here.</summary>
    public sealed record SeqCutInClass(bool flag, SeqCutInInfoClass inSequence,
        SeqCutInInfoClass onSequence, SeqCutInInfoClass outSequence);

    /// <summary>All stages of the arrival after a draw. Only the first arrival with its flag set is played.</summary>
    public sealed record ScoutClass(string name, bool playFlag, SeqStage0? stage0 = null,
        SeqClass? stage1 = null, SeqClass? stage2 = null, SeqClass? stage3 = null,
        SeqClass? stage4 = null, SeqStage5? stage5 = null, SeqStage6? stage6 = null);

    static Tag Tag => AppSceneScoutMain.TagName;

    /// <summary>The guests who come to the door, as indexes of <see cref="setChar"/>.</summary>
    public int[] getChar = [];
    public SetChar[] setChar = [];
    public ScoutClass[] scoutClass = [];
    public ReelSoundAsset? testSoundFile;

    /// <summary>The places on the gangway.</summary>
    public SceneObject[] m_linkSd = [];

    /// <summary>The sequence with whose end the current stage ends; null before and after.</summary>
    public ReelSequence? PlayingSequence { get; private set; }

    protected override void Begin()
    {
        AddSoundData(testSoundFile, new ScoutCueSound());
        Run(Show());
    }

    IEnumerator Show()
    {
        if (Array.Find(scoutClass, static one => one.playFlag) is not { } arrival) yield break;
        ScoutResultCardClass[] cards = [.. getChar.Select(who => CardOf(setChar[who]))];
        ScoutMainManager.Download(cards);
        while (AppResourceManager.IsDownload) yield return null;
        if (arrival.stage0 is { } firstStage)
            yield return Play(firstStage.stageSequence,
                CopyGuestSequences(firstStage.chrSequenceInfo).Concat(firstStage.cutInSequence));
        foreach (var stage in (SeqClass?[])[arrival.stage1, arrival.stage2, arrival.stage3, arrival.stage4])
            if (stage != null) yield return Play(stage.stageSequence, CopyGuestSequences(stage.chrSequenceInfo));

        var door = AppUIManager.CreateInstance<ScoutCutIn>(ScoutCutIn.Path, App.UI.Main, Tag);
        var guests = arrival.stage5?.cutInSequence ?? [];
        for (int i = 0; i < guests.Length; i++)
        {
            var doorGuest = guests[i];
            if (!doorGuest.flag) yield break;
            door.Show(cards[i], i, cards.Length);
            foreach (var part in (SeqCutInInfoClass[])[doorGuest.inSequence,
                doorGuest.onSequence, doorGuest.outSequence])
            {
                part.sdChrSequence.SetOwner(ScoutMainManager.OwnerAtDoor, door.Figure);
                // The sequence has objects with the same names as the door's, but is to move those of the door.
                foreach (var timeline in part.cutInSequence.Containers
                    .SelectMany(static container => container.Timelines))
                    if (door.Object.FindNamed(timeline.OwnerPath) is { } target) timeline.Owner = target;
                yield return Play(part.cutInSequence, [part.stageSequence, part.sdChrSequence]);
            }
        }
        door.Object.Discard();
        if (arrival.stage6 is { } lastStage) yield return Play(lastStage.stageSequence, lastStage.cutInSequence);

        IEnumerable<ReelSequence> CopyGuestSequences(SeqChrInfo[] people) =>
            people.Select(guest => CopyToGangway(guest, cards));
    }

    IEnumerator Play(ReelSequence mainSequence, IEnumerable<ReelSequence> otherSequences)
    {
        foreach (var sequence in otherSequences.Append(mainSequence).ToList()) sequence.Play();
        PlayingSequence = mainSequence;
        while (!mainSequence.IsFinished) yield return null;
        PlayingSequence = null;
    }

    /// <summary>Copies a sequence for the guest on this place. The guest is made when first needed.</summary>
    ReelSequence CopyToGangway(SeqChrInfo guest, ScoutResultCardClass[] cards)
    {
        var link = m_linkSd[guest.plaseNo - 1];
        var figure = link.FindFirst<CharactorSdScript>()?.Object
            ?? ScoutStage.CreateGuest(cards[(guest.plaseNo - 1) % cards.Length], link, gangwayPosition: 1);
        var copy = Template.Of(guest.chrSequence.Object).Copy(Object).Get<ReelSequence>()!;
        copy.SetOwner(ScoutMainManager.PrevOwnerPath, figure);
        return copy;
    }

    static ScoutResultCardClass CardOf(SetChar who) =>
        ScoutResultCardClass.Of(SysMaster.Instance.m_card!.First(card => (card.chara_id, card.variation_no)
            == (who.charId, who.variationNo)).card_id);
}
