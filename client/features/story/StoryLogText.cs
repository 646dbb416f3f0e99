using System.Runtime.CompilerServices;

namespace Quorel.Features.Story;

/// <summary>A message for developers. Its text is put together only while the log is on.</summary>
[InterpolatedStringHandler]
public ref struct StoryLogText
{
    DefaultInterpolatedStringHandler m_text;

    public StoryLogText(int literals, int values, out bool isEnabled)
    {
        isEnabled = StoryEngine.m_isLog;
        if (isEnabled) m_text = new(literals, values);
    }

    public void AppendLiteral(string text) => m_text.AppendLiteral(text);
    public void AppendFormatted<T>(T value) => m_text.AppendFormatted(value);
    public override string ToString() => m_text.ToStringAndClear();
}
