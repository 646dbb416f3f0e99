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

    (string Label, int Line)? m_position;
    double m_positionTime;
    bool m_isPictured;
    readonly Dictionary<(string Label, int Line), int> m_choiceCounts = [];
    int m_pageCount;

    /// <summary>Looks at the story, and taps when a page has arrived.</summary>
    /// <returns>Where the story is; null at its end.</returns>
    public string? Read()
    {
        if (StoryEngine.Instance is not { scenarioPlayer: { isPlayingScenario: true } script } story)
            return m_pageCount > 0 ? null : "no story is open";
        double now = Engine.Scenes.Time.Now;
        var place = (script.scenarioLabel, script.scenarioLine);
        if (m_position != place)
        {
            m_position = place;
            m_positionTime = now;
            m_isPictured = false;
        }
        string status = $"{name} is at page {m_pageCount}";
        if (AppUICollider.IsOn) return status;
        if (story.textManager.IsTyping) player.Tap("#tapArea");
        else if (now - m_positionTime < PageArrivalDelay) return status;
        else if (!m_isPictured)
        {
            takePicture($"{name}-{++m_pageCount:000}");
            m_isPictured = true;
        }
        else
        {
            m_positionTime = now - PageArrivalDelay + RetryDelay;
            if (story.choiceList.Count > 0)
            {
                // Some answers lead back to the question, so each time that a choice comes again, the next answer is
                // taken.
                m_choiceCounts[place] = m_choiceCounts.GetValueOrDefault(place) + 1;
                player.Tap(story.choiceList[(m_choiceCounts[place] - 1) % story.choiceList.Count].choiesUILabel.Text);
            }
            else player.Tap("#tapArea");
        }
        return status;
    }
}
