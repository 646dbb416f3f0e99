namespace Quorel.Engine.Widgets;

/// <summary>Shows the letters of its object's label one after another.</summary>
public sealed class LetterByLetter : Component
{
    float m_shownLetterCount = float.PositiveInfinity;

    [Authored] public float LettersPerSecond { get; set; } = 30;

    /// <summary>Whether the letters appear by themselves; otherwise only <see cref="Advance"/> shows more.</summary>
    [Authored]
    public bool MovesItself { get; set; } = true;
    public bool IsPaused { get; private set; }

    /// <summary>Whether all letters are shown.</summary>
    public bool IsDone => Object.Get<Label>() is not { } label || m_shownLetterCount >= label.LetterCount;

    /// <summary>Hides the letters and shows them anew, from the first one.</summary>
    public void Play()
    {
        IsPaused = false;
        ShowLetters(0);
    }

    /// <summary>Hides all letters and pauses.</summary>
    public void Reset()
    {
        IsPaused = true;
        ShowLetters(0);
    }

    public void Pause() => IsPaused = true;
    public void Resume() => IsPaused = false;

    public void Advance(float seconds)
    {
        if (!IsPaused && !IsDone) ShowLetters(m_shownLetterCount + seconds * LettersPerSecond);
    }

    protected override void Tick(float step)
    {
        if (MovesItself) Advance(step); // otherwise code lets the letters appear
    }

    void ShowLetters(float letters)
    {
        m_shownLetterCount = letters;
        if (Object.Get<Label>() is { } label)
            label.ShownLetters = letters >= label.LetterCount ? int.MaxValue : (int)letters;
    }
}
