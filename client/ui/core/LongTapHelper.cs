namespace Quorel.Ui.Core;

/// <summary>Calls <see cref="OnLongTap"/> when a finger rests on its object for a second without moving.</summary>
public sealed class LongTapHelper : Component
{
    /// <summary>The seconds that the finger must rest.</summary>
    const float DefaultTime = 1;

    /// <summary>The movement from which a finger no longer rests.</summary>
    const float RangeLength = 0.001f;

    public Action? OnLongTap;

    readonly Procedure m_proc = new();
    float m_pressingTime;
    bool m_isInit;

    public static LongTapHelper Get(SceneObject touchedObject)
    {
        var helper = touchedObject.GetOrAdd<LongTapHelper>();
        helper.Init();
        return helper;
    }

    protected override void Begin() => Init();
    protected override void Tick(float step) => m_proc.Update();

    void Init()
    {
        if (m_isInit) return;
        m_isInit = true;
        var events = TouchEvents.Of(Object);
        events.Press += (_, isDown) =>
        {
            if (!isDown) m_proc.Func = null;
            else if (m_proc.Func == null)
            {
                m_pressingTime = 0;
                m_proc.Func = UpdateHold;
            }
        };
        events.Drag += (_, delta) =>
        {
            bool isDragging = MathF.Abs(delta.X) > RangeLength || MathF.Abs(delta.Y) > RangeLength;
            if (isDragging) m_proc.Func = null;
        };
    }

    void UpdateHold()
    {
        m_pressingTime += AppTime.deltaTime;
        bool isLongTap = m_pressingTime > DefaultTime;
        if (!isLongTap) return;
        m_proc.Func = null;
        // The list behind the object must not scroll while the long tap opens something.
        if (Object.Get<DragForwarder>() is { } forwarder) forwarder.IsDragBlocked = true;
        if (OnLongTap == null) return;
        AppBasicCueSheet.ClickPlay();
        OnLongTap();
    }
}
