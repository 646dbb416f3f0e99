using Quorel.Engine.Playing;
using Quorel.Features.Story;
using Quorel.Ui.Core;

namespace Quorel.Desktop.Plays;

/// <summary>
/// Reads the open story from its first page to its last, as fast as the story turns pages. Takes the first answer of
/// each choice, and the next one when the same choice comes again.
/// </summary>
/// <param name="picture">Keeps a picture under a name.</param>
sealed class PageTurner(string name, PlayingHand player, Action<string> picture)
{
    /// <summary>
    /// Seconds after which a page has arrived, and after which a page that still waits is tapped again.
    /// </summary>
    const double Arrival = 0.8, Patience = 0.5;

    (string, int)? m_place;
    double m_since;
    bool m_seen;
    readonly Dictionary<(string, int), int> m_chosen = [];
    int m_pages;

    /// <summary>Looks at the story, and taps when a page has arrived.</summary>
    /// <returns>Where the story is; null at its end.</returns>
    public string? Read()
    {
        if (StoryEngine.Instance is not { scenarioPlayer: { isPlayingScenario: true } script } story)
            return m_pages > 0 ? null : "no story is open";
        double now = Engine.Scenes.Time.Now;
        var place = (script.scenarioLabel, script.scenarioLine);
        if (m_place != place) (m_place, m_since, m_seen) = (place, now, false);
        string still = $"{name} is at page {m_pages}";
        if (AppUICollider.IsOn) return still;
        if (story.textManager.IsTyping) player.Tap("#tapArea");
        else if (now - m_since < Arrival) return still;
        else if (!m_seen)
        {
            picture($"{name}-{++m_pages:000}");
            m_seen = true;
        }
        else
        {
            m_since = now - Arrival + Patience;
            if (story.choiceList.Count > 0)
            {
                // Some answers lead back to the question.
                m_chosen[place] = m_chosen.GetValueOrDefault(place) + 1;
                player.Tap(story.choiceList[(m_chosen[place] - 1) % story.choiceList.Count].choiesUILabel.Text);
            }
            else player.Tap("#tapArea");
        }
        return still;
    }
}
