using SkiaSharp;

namespace Quorel.Content.Pictures.People;

public sealed partial class Figure
{
    /// <summary>With these hands nothing is leant upon, so the arm can move.</summary>
    static readonly string[] s_free = ["up", "high", "out", "hold", "mouth", "ear", "brow", "chest"];

    /// <summary>Has neck and arms of its own.</summary>
    public bool IsJointed => m_form == null;

    /// <summary>Where the head turns.</summary>
    public SKPoint Neck => Place(0, -m_build.Number("neck"));

    /// <summary>Where the arm turns; null for one that leans on something.</summary>
    public SKPoint? Shoulder(string side)
    {
        bool grips = m_cast.Find("grip") is { ValueKind: System.Text.Json.JsonValueKind.String } own
            && own.GetString() == side;
        return !grips && s_free.Contains(Arm(side)[0].GetString()) ? Place(side == "left" ? 84 : -84, 34) : null;
    }

    SKPoint Place(double x, double y)
    {
        var (px, py) = Build.Stand(m_build, Traits.Of(m_cast.Find("stance")))(x, y);
        return new((float)px, (float)py);
    }
}
