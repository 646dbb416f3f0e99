/*
 * Keeps a list of the players whose movements were started, so that the story can wait for them or
 * stop them together. A player leaves the list through OnComplete when its movement ends.
 * WaitAllTween also drops players that are gone or whose object is hidden, so these don't hold up
 * the story.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story;

/// <summary>Starts movements on the stage, and tells whether one still runs.</summary>
public sealed class StoryTweenManager : Component
{
    readonly List<StoryTweenPlayer> m_currentTweens = [];

    public static StoryTweenPlayer Get(SceneObject movedObject) => movedObject.GetOrAdd<StoryTweenPlayer>();

    public void play(StoryScenarioData row, StoryTweenPlayer player)
    {
        player.Init(new(typeName: row.mArg2, arguments: row.mArg3, ease: row.mArg4), row.mPageCtrl, OnComplete);
        m_currentTweens.Add(player);
        player.Play();
    }

    /// <summary>Waits for all movements, also for those whose own rows didn't wait.</summary>
    public sbyte WaitAllTween()
    {
        // Runs backwards, since RemoveAt shifts only the entries behind i, which were checked
        // already.
        for (int i = m_currentTweens.Count - 1; i >= 0; i--)
        {
            var player = m_currentTweens[i];
            if (!player.IsLive() || !player.Object.ActiveInScene) m_currentTweens.RemoveAt(i);
            else if (player.isPlaying) return StorySetting.kWait;
        }
        return StorySetting.kNoWait;
    }

    /// <summary>
    /// ForceEndTween doesn't call OnComplete itself, so the list is emptied here.
    /// </summary>
    public void ForceStopAll()
    {
        foreach (var player in m_currentTweens) player.LiveOrNull()?.ForceEndTween();
        m_currentTweens.Clear();
    }

    void OnComplete(StoryTweenPlayer player) => m_currentTweens.Remove(player);
}
