namespace Quorel.Features.Work;

/// <summary>A target that rises, to be tapped or swiped. Half way up, where its note sounds, it nods.</summary>
public sealed class ArbeitTouchScript : TouchScript
{
    /// <summary>The length of the steps in which hops are computed, in seconds.</summary>
    const float Step = 1 / 60f;
    const float Nod = 0.08f, NodTime = 0.3f, Squashed = 0.8f, SquashTime = 0.05f, DesignLimit = UiRoot.DesignHeight / 2;

    /// <summary>The area that reacts to the finger. It is wider than the picture.</summary>
    [Authored] TouchArea m_collider = null!;
    [Authored] ArbeitTargetMain m_targetScript = null!;

    ArbeitInGameData.SheetSpot.SheetData m_arbeitSheetData;
    Action<SceneObject, int, int>? m_hitCallBack;
    bool m_activeFlg;
    float m_limitHeight, m_time, m_hops, m_counted, m_squash;

    ArbeitDetailData Detail => m_arbeitSheetData.detailData;

    /// <summary>Lets the target start from its lane.</summary>
    /// <param name="limitHeight">The upper edge of the window. In a higher window the way is longer, but takes as long
    /// as in others.</param>
    public void SetWorkerData(ArbeitInGameData.SheetSpot.SheetData record, float limitHeight,
        Action<SceneObject, int, int>? hitCallBack)
    {
        (m_arbeitSheetData, m_limitHeight, m_hitCallBack) = (record, limitHeight, hitCallBack);
        (m_activeFlg, m_time, m_hops, m_counted, m_touchPoint) = (true, 0, 0, 0, default);
        m_targetScript.SetSpriteName(Detail.colorId);
        Move();
    }

    /// <returns>Whether the target has just got away.</returns>
    public bool TimeUpdate(float delta)
    {
        if (!m_activeFlg) return false;
        m_time += delta;
        Move();
        if (Object.Place.Y - m_collider.Extent.Y / 2 * Detail.scale < m_limitHeight) return false;
        Leave();
        return true;
    }

    public void Leave() => m_activeFlg = Object.Active = false;

    protected override void Tick(float step)
    {
        if (!m_activeFlg && (m_squash -= step) <= 0) Object.Active = false;
    }

    void Move()
    {
        var from = m_arbeitSheetData.pos;
        float x = 0, y = m_time * (DesignLimit - from.Y) / Detail.speed;
        if (Detail.patternId == ArbeitDetailData.Way.Waves)
            x = Detail.radius * MathF.Sin(MathF.PI * Detail.laps * m_time);
        else if (Detail.patternId == ArbeitDetailData.Way.Hops)
        {
            for (; m_counted + Step <= m_time; m_counted += Step)
                m_hops += MathF.Abs(Detail.radius * MathF.Cos(MathF.Tau * Detail.laps * m_counted));
            y = m_hops;
        }
        Object.Place = new(from.X + x, (from.Y + y) * m_limitHeight / DesignLimit, 0);
        float since = m_time - Detail.speed / 2,
            size = Detail.scale * (since is > 0 and < NodTime ? 1 + Nod * MathF.Sin(since / NodTime * MathF.PI) : 1);
        Object.Scale = new(size, size, 1);
    }

    protected override void onPress(bool isDown)
    {
        if (!isDown || type != TouchScriptTapType.Tap || m_camera is not { } camera) return;
        var finger = Object.Parent!.FromScene(camera.ScreenToScene(new(m_currentTouchPos, 0)));
        addScore();
        // Targets may overlap, and one tap takes all that it touches.
        foreach (var thing in Object.Parent.Children)
            if (thing.Active && thing.Get<ArbeitTouchScript>() is { } other && other.Feels(finger)) other.addScore();
    }

    protected override void onDrag(Vector2 delta) => m_touchPoint += delta;

    protected override void onDragEnd()
    {
        var way = m_touchPoint;
        m_touchPoint = default;
        if (type != TouchScriptTapType.Tap && type == (MathF.Abs(way.X) > MathF.Abs(way.Y)
                ? way.X >= 0 ? TouchScriptTapType.FlickRight : TouchScriptTapType.FlickLeft
                : way.Y >= 0 ? TouchScriptTapType.FlickUp : TouchScriptTapType.FlickDown)) addScore();
    }

    bool Feels(Vector3 finger)
    {
        var way = Vector3.Abs(finger - Object.Place);
        return way.X <= m_collider.Extent.X / 2 * Object.Scale.X && way.Y <= m_collider.Extent.Y / 2 * Object.Scale.Y;
    }

    /// <summary>Counts the hit at once, and only once.</summary>
    void addScore()
    {
        if (!m_activeFlg) return;
        (m_activeFlg, m_squash) = (false, SquashTime);
        float all = Detail.coinRate + Detail.itemRate;
        bool coins = Random.Shared.NextDouble() * all < Detail.coinRate;
        m_hitCallBack?.Invoke(Object, all > 0 && coins ? Detail.coinNum : 0, all > 0 && !coins ? Detail.itemCount : 0);
        Object.Scale *= new Vector3(1 / Squashed, Squashed, 1);
    }
}
