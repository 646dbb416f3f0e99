using Quorel.Engine.Reels;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;
using System.Collections;

namespace Quorel.Features.Work;

/// <summary>What the two do on stage: they roll up their sleeves, work, and come back to us.</summary>
public sealed class ArbeitReelManager : BaseReelManager<ArbeitReelManager>
{
    public enum Part { Start = 1, Show, End }

    sealed class Cues : ReelCueSoundBase;

    const string Tag = AppSceneArbeit.TagName, Tables = "DataAsset/Performance/ReelFiles/", Icons = Tables + "EmoIcon/EmoIcon_001.asset";

    /// <summary>Where the stage holds its figures.</summary>
    const string View = "ctrlScaleObj";

    /// <summary>Seconds in which they come up to us, or go back to the stage.</summary>
    const float Nearing = 0.6f;

    readonly ReelSequence[] m_parts = new ReelSequence[3];
    SceneObject m_stage = null!;
    SceneObject[] m_links = [];
    List<SceneObject> m_things = [];
    int m_sequenceId;
    ReelSequence? m_playing;

    static string PathOf(int sequenceId, Part part) => $"Prefab/3D/ArbeitMain/Sequence/Arbeit_Act{sequenceId:000}_{(int)part:00}";
    static string SoundsOf(int sequenceId, Part part) => $"{Tables}CRI/Sound/shifts_{(part == Part.Show ? $"act-{sequenceId}" : "common")}.asset";

    public static IEnumerable<string> Paths(ArbeitDataAsset level) =>
    [
        Icons,
        .. level.reelRateList.SelectMany(static place => place.rateData).Where(static row => row.rate > 0).Select(static row => row.sequenceId).Distinct()
            .SelectMany(static id => Enum.GetValues<Part>().SelectMany(part => (string[])[PathOf(id, part), SoundsOf(id, part)])),
        .. level.reelPathList.SelectMany(static sequence => sequence.dataList).Select(static thing => thing.resourcePath),
    ];

    /// <summary>Builds the stage of a sequence in the book.</summary>
    public IEnumerator Prepare(ArbeitDataAsset level, int sequenceId, SceneObject book)
    {
        m_sequenceId = sequenceId;
        AddEmoIconData(Icons, Tag);
        var thing = Array.Find(level.reelPathList, row => row.sequenceId == sequenceId)!.dataList[0];
        m_stage = AppUIManager.CreateInstance(thing.resourcePath, book, Tag);
        m_stage.Name = thing.objectName;
        // Those who watch sit before what flies, and so not on the stage.
        if (m_stage.Named("Rig_rowA") is { } seats) seats.Active = false;
        m_things = m_stage.All<Prop>().ConvertAll(static prop => prop.Object);
        yield return null;
        foreach (var part in Enum.GetValues<Part>())
        {
            m_parts[(int)part - 1] = AppUIManager.CreateInstance(PathOf(sequenceId, part), m_stage, Tag).Get<ReelSequence>()!;
            yield return null;
        }
    }

    /// <summary>They step onto the stage where they stand, and go back into it.</summary>
    public void Enter(ArbeitMapMainCharactor pair)
    {
        m_links = [.. pair.Figures.Select((figure, i) =>
        {
            var link = new SceneObject($"Link{i + 1}", m_stage.Named(View)!);
            figure.Object.PutUnder(link, Keep.Nothing);
            return link;
        })];
        SetSdChrObject([.. pair.Figures.Select(static figure => figure.Object)]);
        Run(Near(1, 0));
    }

    public void Play(Part part, Action? finish = null)
    {
        AddSoundData(SoundsOf(m_sequenceId, part), new Cues(), Tag);
        if (m_playing is { IsFinished: false }) m_playing.Stop();
        m_playing = m_parts[(int)part - 1];
        m_playing.Finished = finish;
        m_playing.Play();
        if (part == Part.End) Run(ComeUp(m_playing));
    }

    public void Pause() => m_playing?.Pause();

    public void Resume()
    {
        if (m_playing is { IsFinished: false }) m_playing.Resume();
    }

    /// <summary>Clears the stage, also of what they still wear.</summary>
    public void End()
    {
        m_playing = null;
        foreach (var thing in m_things) thing.Discard();
        m_stage.Discard();
    }

    IEnumerator ComeUp(ReelSequence end)
    {
        while (end.Time < end.Seconds - Nearing) yield return null;
        for (var near = Near(0, 1); near.MoveNext();) yield return null;
    }

    /// <summary>Between the places of the talk, which is 1, and those of the stage.</summary>
    IEnumerator Near(float from, float to)
    {
        for (float time = 0; ; time += AppTime.deltaTime)
        {
            float way = Math.Min(time / Nearing, 1), near = from + (to - from) * way * way * (3 - 2 * way);
            for (int i = 0; i < m_links.Length; i++) ArbeitMapMainCharactor.Stand(m_links[i], i, near);
            if (way >= 1) yield break;
            yield return null;
        }
    }
}
