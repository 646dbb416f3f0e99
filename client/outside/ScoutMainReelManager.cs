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

    /// <summary>
    /// A part of the guests' arrival: a sequence for the stage, with whose end the part ends, and one for each guest.
    /// </summary>
    public sealed record SeqClass(ReelSequence stageSequence, params SeqChrInfo[] chrSequenceInfo);

    /// <summary>The first stage, with sequences for the scenery, the guests and the door.</summary>
    public sealed record SeqStage0(ReelSequence stageSequence,
        SeqChrInfo[] chrSequenceInfo, ReelSequence[] cutInSequence);

    /// <summary>The stage in which the guests come to the door, one after another.</summary>
    public sealed record SeqStage5(params SeqCutInClass[] cutInSequence);

    /// <summary>The last stage, after which nothing plays.</summary>
    public sealed record SeqStage6(ReelSequence stageSequence, params ReelSequence[] cutInSequence);

    /// <summary>The sequences for a guest who comes, stays or goes. They end with that of the door.</summary>
    public sealed record SeqCutInInfoClass(ReelSequence stageSequence,
        ReelSequence cutInSequence, ReelSequence sdChrSequence);

    /// <summary>The sequences for a guest at the door. A guest whose flag isn't set ends the arrival.</summary>
    public sealed record SeqCutInClass(bool flag, SeqCutInInfoClass inSequence,
        SeqCutInInfoClass onSequence, SeqCutInInfoClass outSequence);

    /// <summary>All stages of the arrival after a draw. Only the first arrival with its flag set is played.</summary>
    public sealed record ScoutClass(string name, bool playFlag, SeqStage0? stage0 = null,
        SeqClass? stage1 = null, SeqClass? stage2 = null, SeqClass? stage3 = null,
        SeqClass? stage4 = null, SeqStage5? stage5 = null, SeqStage6? stage6 = null);

    static Tag Tag => AppSceneScoutMain.TagName;
    int[] GuestIndexes => getChar;
    SetChar[] PossibleGuests => setChar;
    ScoutClass[] ArrivalStagings => scoutClass;

    /// <summary>The guests who come to the door, as indexes of <see cref="setChar"/>.</summary>
    public int[] getChar = [];
    public SetChar[] setChar = [];
    public ScoutClass[] scoutClass = [];
    public ReelSoundAsset? testSoundFile;

    /// <summary>The objects at whose places the guests stand on the gangway.</summary>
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
        if (Array.Find(ArrivalStagings, static candidate => candidate.playFlag) is not { } arrival) yield break;
        ScoutResultCardClass[] cards = [.. GuestIndexes.Select(index => CardOf(PossibleGuests[index]))];
        ScoutMainManager.Download(cards);
        while (AppResourceManager.IsDownload) yield return null;
        if (arrival.stage0 is { } firstStage)
            yield return Play(firstStage.stageSequence,
                CopyGuestSequences(firstStage.chrSequenceInfo).Concat(firstStage.cutInSequence));
        SeqClass?[] gangwayStages = [arrival.stage1, arrival.stage2, arrival.stage3, arrival.stage4];
        foreach (var stage in gangwayStages)
            if (stage != null) yield return Play(stage.stageSequence, CopyGuestSequences(stage.chrSequenceInfo));

        var door = AppUIManager.CreateInstance<ScoutCutIn>(ScoutCutIn.Path, App.UI.Main, Tag);
        var guestsAtDoor = arrival.stage5?.cutInSequence ?? [];
        for (int i = 0; i < guestsAtDoor.Length; i++)
        {
            var doorGuest = guestsAtDoor[i];
            bool isArrivalOver = !doorGuest.flag;
            if (isArrivalOver) yield break;
            door.Show(cards[i], i, cards.Length);
            foreach (var doorScene in (SeqCutInInfoClass[])[doorGuest.inSequence,
                doorGuest.onSequence, doorGuest.outSequence])
            {
                doorScene.sdChrSequence.ReplaceObject(ScoutMainManager.FigureAtDoorPath, door.Figure);
                // The sequence has objects with the same names as the door's, but is to move those of the door.
                foreach (var timeline in doorScene.cutInSequence.Containers
                    .SelectMany(static container => container.Timelines))
                    if (door.Object.FindNamed(timeline.OwnerPath) is { } partOfDoor) timeline.Owner = partOfDoor;
                yield return Play(doorScene.cutInSequence, [doorScene.stageSequence, doorScene.sdChrSequence]);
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
        var placeOnGangway = m_linkSd[guest.plaseNo - 1];
        var figure = placeOnGangway.FindFirst<CharactorSdScript>()?.Object
            ?? ScoutStage.CreateGuest(cards[(guest.plaseNo - 1) % cards.Length], placeOnGangway,
                gangwayPosition: 1); // in the light at the gangway's foot
        var sequenceCopy = Template.Of(guest.chrSequence.Object).Copy(Object).Get<ReelSequence>()!;
        sequenceCopy.ReplaceObject(ScoutMainManager.FigureOnGangwayPath, figure);
        return sequenceCopy;
    }

    static ScoutResultCardClass CardOf(SetChar character)
    {
        var card = SysMaster.Instance.m_card!.First(row =>
            row.chara_id == character.charId && row.variation_no == character.variationNo);
        return ScoutResultCardClass.Of(card.card_id);
    }
}
