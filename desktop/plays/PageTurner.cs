using Quorel.Engine.Playing;
using Quorel.Features.Story;
using Quorel.Ui.Core;

namespace Quorel.Desktop.Plays;

/// <summary>
/// Reads the open story from its first page to its last, as fast as the story turns pages. Takes the first answer of
/// each choice, and the next one when the same choice comes again.
/// </summary>
/// <param name="takePicture">Keeps a picture under a name.</param>
sealed class PageTurner(string name, PlayingHand player, Action<string> takePicture)
{
    /// <summary>
    /// Seconds after which a page has arrived, and after which a page that still waits is tapped again.
    /// </summary>
    const double PageArrivalDelay = 0.8, RetryDelay = 0.5;

    (string Label, int Line)? m_storyPosition;
    double m_pageStartTime;
    bool m_hasTakenPicture;
    readonly Dictionary<(string Label, int Line), int> m_timesChoiceCame = [];
    int m_pageCount;

    /// <summary>Looks at the story, and taps when a page has arrived.</summary>
    /// <returns>Where the story is; null at its end.</returns>
    public string? Read()
    {
        if (StoryEngine.Instance is not { scenarioPlayer: { isPlayingScenario: true } script } story)
            return m_pageCount > 0 ? null : "no story is open";
        double now = Engine.Scenes.Time.Now;
        var storyPosition = (script.scenarioLabel, script.scenarioLine);
        if (m_storyPosition != storyPosition)
        {
            m_storyPosition = storyPosition;
            m_pageStartTime = now;
            m_hasTakenPicture = false;
        }
        string status = $"{name} is at page {m_pageCount}";
        bool areTapsBlocked = AppUICollider.IsOn;
        if (areTapsBlocked) return status;
        if (story.textManager.IsTyping) player.Tap("#tapArea");
        else if (now - m_pageStartTime < PageArrivalDelay) return status;
        else if (!m_hasTakenPicture)
        {
            takePicture($"{name}-{++m_pageCount:000}");
            m_hasTakenPicture = true;
        }
        else
        {
            // If the page doesn't turn, the next try follows after this delay.
            m_pageStartTime = now - PageArrivalDelay + RetryDelay;
            if (story.choiceList.Count > 0)
            {
                // Some answers lead back to the question, so each time that a choice comes again, the next answer is
                // taken.
                m_timesChoiceCame[storyPosition] = m_timesChoiceCame.GetValueOrDefault(storyPosition) + 1;
                int answerIndex = (m_timesChoiceCame[storyPosition] - 1) % story.choiceList.Count;
                player.Tap(story.choiceList[answerIndex].choiesUILabel.Text);
            }
            else player.Tap("#tapArea");
        }
        return status;
    }
}
