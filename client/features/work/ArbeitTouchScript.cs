namespace Quorel.Features.Work;

/// <summary>A target that rises, to be tapped or swiped. Half way up, where its note sounds, it nods.</summary>
public sealed class ArbeitTouchScript : TouchScript
{
    /// <summary>The length of the steps in which hops are computed, in seconds.</summary>
    public const float HopStep = 1 / 60f;

    /// <summary>How much larger a target gets while it nods.</summary>
    const float SwellScale = 0.08f;
    const float SwellDuration = 0.3f;

    /// <summary>The share of its height that a target keeps after a hit, for the moment before it goes.</summary>
    const float SquashScale = 0.8f;
    const float SquashTime = 0.05f;

    /// <summary>The upper edge of a window that has the height for which the interface was drawn.</summary>
    const float DesignWindowTop = UiRoot.DesignHeight / 2;

    /// <summary>The area that reacts to the finger. It is wider than the picture.</summary>
    [Authored] TouchArea m_collider = null!;
    [Authored] ArbeitTargetMain m_targetScript = null!;

    ArbeitInGameData.SheetSpot.SheetData m_arbeitSheetData;
    Action<SceneObject, int, int>? m_hitCallBack;
    bool m_activeFlg;
    float m_limitHeight, m_time, m_hopHeight, m_hopTime, m_squashTime;

    ArbeitDetailData TargetData => m_arbeitSheetData.detailData;

    /// <summary>The upper edge of the window, behind which the target vanishes.</summary>
    float WindowTop => m_limitHeight;

    /// <summary>Lets the target start from its lane.</summary>
    /// <param name="upperEdge">The upper edge of the window. In a higher window the way is longer, but takes as long
    /// as in others.</param>
    /// <param name="hitCallBack">Called when the target is hit, with its object and the coins or the finds in
    /// it.</param>
    public void SetWorkerData(ArbeitInGameData.SheetSpot.SheetData targetData, float upperEdge,
        Action<SceneObject, int, int>? hitCallBack)
    {
        m_arbeitSheetData = targetData;
        m_limitHeight = upperEdge;
        m_hitCallBack = hitCallBack;
        m_activeFlg = true;
        m_time = 0;
        m_hopHeight = 0;
        m_hopTime = 0;
        m_touchPoint = default;
        m_targetScript.SetSpriteName(TargetData.colorId);
        MoveAlongWay();
    }

    /// <returns>Whether the target has just got away.</returns>
    public bool TimeUpdate(float delta)
    {
        if (!m_activeFlg) return false;
        m_time += delta;
        MoveAlongWay();
        float targetBottom = Object.Position.Y - m_collider.Extent.Y / 2 * TargetData.scale;
        if (targetBottom < WindowTop) return false;
        Deactivate();
        return true;
    }

    public void Deactivate() => m_activeFlg = Object.Active = false;

    protected override void Tick(float step)
    {
        if (!m_activeFlg && (m_squashTime -= step) <= 0) Object.Active = false;
    }

    void MoveAlongWay()
    {
        var start = m_arbeitSheetData.pos;
        // The given speed is the number of seconds in which the target rises to the window's upper edge.
        float riseDuration = TargetData.speed;
        float riseHeight = DesignWindowTop - start.Y;
        float x = 0, y = m_time * riseHeight / riseDuration;
        if (TargetData.patternId == ArbeitDetailData.Way.Waves)
            x = TargetData.radius * MathF.Sin(MathF.PI * TargetData.laps * m_time);
        else if (TargetData.patternId == ArbeitDetailData.Way.Hops)
        {
            // The target hops up twice in each lap. The data says how many laps a second has.
            for (; m_hopTime + HopStep <= m_time; m_hopTime += HopStep)
            {
                float lapAngle = MathF.Tau * TargetData.laps * m_hopTime;
                m_hopHeight += MathF.Abs(TargetData.radius * MathF.Cos(lapAngle));
            }
            y = m_hopHeight;
        }
        float yInDesignWindow = start.Y + y;
        Object.Position = new(start.X + x, yInDesignWindow * WindowTop / DesignWindowTop, 0);
        float timeSinceSwellStart = m_time - riseDuration / 2;
        float scale = TargetData.scale;
        if (timeSinceSwellStart is > 0 and < SwellDuration)
            scale *= 1 + SwellScale * MathF.Sin(timeSinceSwellStart / SwellDuration * MathF.PI);
        Object.Scale = new(scale, scale, 1);
    }

    protected override void onPress(bool isDown)
    {
        if (!isDown || type != TouchScriptTapType.Tap || m_camera is not { } camera) return;
        var finger = Object.Parent!.FromScenePoint(camera.ScreenToScene(new(m_currentTouchPos, 0)));
        addScore();
        // Targets may overlap, and one tap takes all that it touches.
        foreach (var child in Object.Parent.Children)
            if (child.Active && child.Get<ArbeitTouchScript>() is { } otherTarget && otherTarget.IsTouchedBy(finger))
                otherTarget.addScore();
    }

    protected override void onDrag(Vector2 delta) => m_touchPoint += delta;

    protected override void onDragEnd()
    {
        var fingerMovement = m_touchPoint;
        m_touchPoint = default;
        bool isWantedDirection = type == FindFlickType(fingerMovement);
        if (isWantedDirection) addScore();
    }

    static TouchScriptTapType FindFlickType(Vector2 flick)
    {
        if (MathF.Abs(flick.X) > MathF.Abs(flick.Y))
            return flick.X >= 0 ? TouchScriptTapType.FlickRight : TouchScriptTapType.FlickLeft;
        return flick.Y >= 0 ? TouchScriptTapType.FlickUp : TouchScriptTapType.FlickDown;
    }

    bool IsTouchedBy(Vector3 finger)
    {
        var distance = Vector3.Abs(finger - Object.Position);
        return distance.X <= m_collider.Extent.X / 2 * Object.Scale.X
            && distance.Y <= m_collider.Extent.Y / 2 * Object.Scale.Y;
    }

    /// <summary>Counts the hit at once, and only once.</summary>
    void addScore()
    {
        if (!m_activeFlg) return;
        (m_activeFlg, m_squashTime) = (false, SquashTime);
        float totalRate = TargetData.coinRate + TargetData.itemRate;
        bool isCoins = Random.Shared.NextDouble() * totalRate < TargetData.coinRate;
        int coins = totalRate > 0 && isCoins ? TargetData.coinNum : 0;
        int finds = totalRate > 0 && !isCoins ? TargetData.itemCount : 0;
        m_hitCallBack?.Invoke(Object, coins, finds);
        // The target is squashed for a moment before it vanishes.
        Object.Scale *= new Vector3(1 / SquashScale, SquashScale, 1);
    }
}
