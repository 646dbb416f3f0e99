using Quorel.Engine.Widgets;

namespace Quorel.Engine.Motion;

/// <summary>
/// What a tween does to its object: a value goes to the given one, comes from it, is thrown off balance by it, or
/// trembles within it.
/// </summary>
public enum TweenKind
{
    ColorFrom, ColorTo, MoveFrom, MoveTo, RotateFrom, RotateTo, ScaleFrom, ScaleTo,
    PunchPosition, PunchRotation, PunchScale, ShakePosition, ShakeRotation, ShakeScale,
}

/// <summary>
/// Moves, turns, scales or tints its object once, relative to the parent, and then removes itself. Several tweens may
/// run side by side.
/// </summary>
public sealed class ObjectTween : Component
{
    TweenKind m_kind;
    Vector4 m_startValue, m_endValue;
    Vector3[]? m_path;
    float m_duration, m_delay, m_elapsed;
    Func<float, float> m_curve = null!;
    Action? m_finished;
    Widget? m_widget;

    /// <param name="arguments">time, delay, speed, x, y, z, r, g, b, a, alpha (floats), path (points) and easeType,
    /// each only if it is given.</param>
    public static ObjectTween Play(SceneObject thing, TweenKind kind,
        IReadOnlyDictionary<string, object> arguments, Action? finished = null)
    {
        var tween = new ObjectTween { m_kind = kind, m_finished = finished };
        thing.Add(tween);
        tween.Prepare(arguments);
        return tween;
    }

    /// <summary>Stops all tweens of an object, which stays as it is. Their ends aren't reported.</summary>
    public static void StopAll(SceneObject thing)
    {
        foreach (var component in thing.Components.ToArray())
            if (component is ObjectTween tween)
            {
                tween.m_finished = null;
                tween.Enabled = false;
                tween.Discard();
            }
    }

    void Prepare(IReadOnlyDictionary<string, object> arguments)
    {
        m_curve = TweenCurve.Find(arguments.GetValueOrDefault("easeType") as string);
        m_duration = GetNumber("time", fallback: 1);
        m_delay = GetNumber("delay", fallback: 0);
        m_widget = m_kind is TweenKind.ColorFrom or TweenKind.ColorTo ? Object.FindFirst<Widget>() : null;
        var currentValue = Value;
        var valueOfArguments = ReadValueOfArguments();
        bool startsAtGivenValue = m_kind
            is TweenKind.ColorFrom or TweenKind.MoveFrom or TweenKind.RotateFrom or TweenKind.ScaleFrom;
        (m_startValue, m_endValue) = startsAtGivenValue
            ? (valueOfArguments, currentValue)
            : (currentValue, valueOfArguments);
        if (m_kind is TweenKind.RotateFrom or TweenKind.RotateTo)
            m_endValue = m_startValue + ShortestTurn(m_endValue - m_startValue);
        if (arguments.GetValueOrDefault("path") is Vector3[] { Length: > 0 } path) m_path = path;
        if (GetNumber("speed", fallback: 0) is > 0 and var speed)
            m_duration = (m_endValue - m_startValue).Length() / speed;
        if (startsAtGivenValue && m_delay <= 0) Value = m_startValue;

        Vector4 ReadValueOfArguments()
        {
            if (m_widget != null)
            {
                float alpha = GetNumber("a", GetNumber("alpha", currentValue.W));
                return new(GetNumber("r", currentValue.X), GetNumber("g", currentValue.Y),
                    GetNumber("b", currentValue.Z), alpha);
            }
            // A punch or a shake is given as a distance, and all other kinds as a place, turn or size.
            bool isDistance = m_kind >= TweenKind.PunchPosition;
            var fallback = isDistance ? Vector4.Zero : currentValue;
            return new(GetNumber("x", fallback.X), GetNumber("y", fallback.Y), GetNumber("z", fallback.Z), 0);
        }

        float GetNumber(string name, float fallback) =>
            arguments.TryGetValue(name, out var value) && value is float number ? number : fallback;
    }

    protected override void Tick(float step)
    {
        m_elapsed += step;
        if (m_elapsed < m_delay) return;
        float progress = m_duration <= 0 ? 1 : Math.Min((m_elapsed - m_delay) / m_duration, 1);
        Value = m_kind switch
        {
            _ when progress >= 1 => FinalValue,
            >= TweenKind.ShakePosition => m_startValue + ComputeShake(progress),
            >= TweenKind.PunchPosition => m_startValue + m_endValue * TweenCurve.Punch(progress),
            _ when m_path != null => new(PointOnPath(m_path, m_curve(progress)), 0),
            _ => Vector4.Lerp(m_startValue, m_endValue, m_curve(progress)),
        };
        if (progress < 1) return;
        Enabled = false;
        Discard();
        m_finished?.Invoke();
    }

    /// <summary>The value that stays when the tween has ended: a punch or a shake ends where it began.</summary>
    Vector4 FinalValue
    {
        get
        {
            bool endsWhereItBegan = m_kind >= TweenKind.PunchPosition;
            if (endsWhereItBegan) return m_startValue;
            return m_path != null ? new(m_path[^1], 0) : m_endValue;
        }
    }

    static float RandomOffset => Random.Shared.NextSingle() * 2 - 1;

    Vector4 ComputeShake(float progress) =>
        new Vector4(RandomOffset, RandomOffset, RandomOffset, 0) * m_endValue * (1 - progress);

    Vector4 WidgetTint =>
        m_widget is { Tint: var tint } ? new Vector4(tint.R, tint.G, tint.B, tint.A) / 255 : Vector4.Zero;

    Vector4 Value
    {
        get => m_kind switch
        {
            TweenKind.ColorFrom or TweenKind.ColorTo => WidgetTint,
            TweenKind.MoveFrom or TweenKind.MoveTo or TweenKind.PunchPosition or TweenKind.ShakePosition =>
                new(Object.Position, 0),
            TweenKind.RotateFrom or TweenKind.RotateTo or TweenKind.PunchRotation or TweenKind.ShakeRotation =>
                new(Object.RotationDegrees, 0),
            _ => new(Object.Scale, 0),
        };
        set
        {
            var vector = new Vector3(value.X, value.Y, value.Z);
            switch (m_kind)
            {
                case TweenKind.ColorFrom or TweenKind.ColorTo:
                    if (m_widget != null)
                        m_widget.Tint = new(ToByte(value.X), ToByte(value.Y), ToByte(value.Z), ToByte(value.W));
                    break;
                case TweenKind.MoveFrom or TweenKind.MoveTo or TweenKind.PunchPosition or TweenKind.ShakePosition:
                    Object.Position = vector;
                    break;
                case TweenKind.RotateFrom or TweenKind.RotateTo or TweenKind.PunchRotation or TweenKind.ShakeRotation:
                    Object.RotationDegrees = vector;
                    break;
                default: Object.Scale = vector; break;
            }
        }
    }

    static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
    static Vector4 ShortestTurn(Vector4 turn) => new(WrapDegrees(turn.X), WrapDegrees(turn.Y), WrapDegrees(turn.Z), 0);
    static float WrapDegrees(float degrees) => degrees - 360 * MathF.Round(degrees / 360);

    /// <summary>Returns the place at a share of a smooth way through all points.</summary>
    static Vector3 PointOnPath(Vector3[] path, float progress)
    {
        if (path.Length == 1 || progress >= 1) return path[^1];
        float position = Math.Max(progress, 0) * (path.Length - 1);
        int i = Math.Min((int)position, path.Length - 2);
        Vector3 a = path[Math.Max(i - 1, 0)], b = path[i], c = path[i + 1], d = path[Math.Min(i + 2, path.Length - 1)];
        float fraction = position - i;
        var linear = c - a;
        var quadratic = 2 * a - 5 * b + 4 * c - d;
        var cubic = 3 * b - a - 3 * c + d;
        return 0.5f * (2 * b + linear * fraction + quadratic * fraction * fraction
            + cubic * fraction * fraction * fraction);
    }
}
