namespace Quorel.Content.Staging;

/// <summary>The texts of a scene by number, each in the order in which it comes.</summary>
public sealed class SceneTexts
{
    /// <summary>Kinds of labels on the stage.</summary>
    public const int Title = 1, Sign = 2, Role = 3, Pinned = 4;

    public SceneTexts(StagedScene scene)
    {
        foreach (var cue in scene.Cues.Where(static cue => cue.Text != "").OrderBy(static cue => cue.At))
        {
            var texts = cue.What == "says" || cue.Who == "rowA"
                ? Messages
                : cue.Who == "tell" ? Narrations
                : cue.Who is "sign" or "curtain" || cue.What == "name" ? Labels
                : null;
            if (texts != null && cue.Text[0] != '#' && !texts.Contains(cue.Text)) texts.Add(cue.Text);
        }
    }

    public List<string> Messages { get; } = [];
    public List<string> Narrations { get; } = [];
    public List<string> Labels { get; } = [];

    /// <summary>As it stands in a balloon. Thoughts lose their brackets: their balloon tells.</summary>
    public static string Lines(string text, int width = 18) =>
        string.Join('\n', TextLines.Break(text.Trim('(', ')'), width));

    /// <summary>"#3" is row 3 of the show's own messages.</summary>
    public int Message(string text) => text[0] == '#' ? int.Parse(text[1..]) : Messages.IndexOf(text) + 1;
}
