namespace Quorel.Content.Staging;

/// <summary>Numbers the messages, narrations and labels of a scene, each from 1 and in their order.</summary>
public sealed class SceneTexts
{
    /// <summary>Kinds of labels on the stage.</summary>
    public const int TitleLabel = 1, SignLabel = 2, RoleLabel = 3, PinnedLabel = 4;

    /// <summary>The number of letters in a balloon's line.</summary>
    public const int BalloonWidth = 18;

    public SceneTexts(StagedScene scene)
    {
        foreach (var cue in scene.Cues.Where(static cue => cue.Text != "").OrderBy(static cue => cue.Time))
        {
            var texts = cue switch
            {
                { Action: "says" } or { Who: "rowA" } => Messages,
                { Who: "tell" } => Narrations,
                { Who: "sign" or "curtain" } or { Action: "name" } => Labels,
                _ => null,
            };
            if (texts != null && !IsMessageNumber(cue.Text) && !texts.Contains(cue.Text)) texts.Add(cue.Text);
        }
    }

    public List<string> Messages { get; } = [];
    public List<string> Narrations { get; } = [];
    public List<string> Labels { get; } = [];

    /// <summary>Breaks a text into a balloon's lines. Thoughts lose their brackets, as their balloon differs.</summary>
    public static string BreakLines(string text, int width = BalloonWidth) =>
        string.Join('\n', TextLines.Break(text.Trim('(', ')'), width));

    /// <summary>Whether a text stands for a row of the show's own messages, as "#3" does for row 3.</summary>
    public static bool IsMessageNumber(string text) => text[0] == '#';

    /// <summary>Whether words are only thought, so that no mouth moves: they stand in brackets.</summary>
    public static bool IsThought(string text) => text[0] == '(';

    /// <summary>Returns the number of a message.</summary>
    public int MessageNumber(string text) => IsMessageNumber(text) ? int.Parse(text[1..]) : Messages.IndexOf(text) + 1;
}
