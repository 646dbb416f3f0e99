using Quorel.Engine.Playing;
using Quorel.Ui.Core;

namespace Quorel.Desktop.Plays;

/// <summary>Plays a play in the running game, a step as soon as it can be done.</summary>
public sealed class PlayRunner(Play play, HandTouches hands, WindowPainter painter, string? pictures)
{
    const double LongestStep = 30;
    readonly Player m_player = new(hands);
    readonly Dictionary<string, string> m_notes = [];
    int m_next;
    double m_since = -1;

    /// <summary>Null while it plays, then the program's exit code.</summary>
    public int? Result { get; private set; }

    /// <summary>Goes on with the play; called once before every frame.</summary>
    public void Frame()
    {
        double now = Scene.Current.Clock.Seconds;
        if (m_since < 0) m_since = now;
        if (hands.Busy || painter.HasToKeep) return;
        if (m_next == play.Steps.Count)
        {
            Result = 0;
            return;
        }
        var step = play.Steps[m_next];
        if (step.Do(this, m_player) is not { } trouble) (m_next, m_since) = (m_next + 1, now);
        else if (now - m_since > LongestStep)
        {
            Console.WriteLine($"line {step.Line}: {step.Text}: {trouble}");
            Console.WriteLine(SceneText.Tree());
            Result = 1;
        }
    }

    public string? Type(string text)
    {
        hands.Type(text);
        return null;
    }

    /// <summary>Keeps what a thing says, to type it later.</summary>
    public string? Note(string name)
    {
        if (Player.Texts(name[1..]) is not [{ Length: > 0 } text, ..]) return $"{name} says nothing";
        m_notes[name] = text;
        return null;
    }

    public string? TypeNoted(string name) => m_notes.TryGetValue(name, out var text) ? Type(text) : $"{name} was never noted";

    public string? ChangeDevice()
    {
        LocalGame.ChangeDevice();
        return null;
    }

    public string? Back()
    {
        // The game takes neither taps nor this key while a panel moves.
        if (AppUICollider.IsOn) return "a panel still moves";
        hands.Hit(Key.Escape);
        return null;
    }

    public string? SwitchNetwork(bool on)
    {
        ((DesktopDevice)Scene.Current.Device).HasNetwork = on;
        return null;
    }

    public string? TakePicture(string name)
    {
        if (pictures != null) painter.Keep(Path.Combine(pictures, name + ".png"));
        return null;
    }
}
