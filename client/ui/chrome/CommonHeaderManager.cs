namespace Quorel.Ui.Chrome;

/// <summary>The counters at the top of most screens, in the layout that the screen asks for.</summary>
public sealed class CommonHeaderManager : ChromePart
{
    public enum TicketType { Normal, Spring, Summer, Autumn, Winter, Mix }

    const float Margin = 12;

    [Authored] LpController m_lpCont = null!;
    [Authored] SpController m_spCont = null!;
    [Authored] OthersController m_jewelCont = null!, m_coinCont = null!, m_ticketCont = null!;
    [Authored] TensionController m_tensionCont = null!;

    /// <summary>The plates behind the counters, from left to right.</summary>
    [Authored] public Sprite[] m_plates = [];

    /// <summary>The present layout. While the header slides out, that is still the old one.</summary>
    public AppScreen.HeaderType CurrentHeaderType { get; set; }
    bool m_isSlidingOut;
    float m_countersWidth;
    bool IsShown =>
        CurrentHeaderType
            is not (AppScreen.HeaderType.None or AppScreen.HeaderType.Footer or AppScreen.HeaderType.Mypage);

    public void Init()
    {
        CurrentHeaderType = AppScreen.HeaderType.None;
        Off(finishDel: null, updateDel: null);
    }

    public void SetType(AppScreen.HeaderType type)
    {
        CurrentHeaderType = type;
        m_ticketCont.Object.Active = type == AppScreen.HeaderType.Ticket_Tension;
        m_coinCont.Object.Active = type == AppScreen.HeaderType.Coin;
        m_jewelCont.Object.Active = type is AppScreen.HeaderType.Jewel or AppScreen.HeaderType.Jewel_Tension;
        m_tensionCont.Object.Active = type is AppScreen.HeaderType.Ticket_Tension or AppScreen.HeaderType.Jewel_Tension;
        ArrangeCounterPlates();
    }

    /// <summary>
    /// How much of the upper edge the counters take, from the right. Counters that slide out leave their room to the
    /// title.
    /// </summary>
    public float Width => Margin + (IsShown && !m_isSlidingOut ? m_countersWidth : 0);

    /// <summary>Puts the plates of the visible counters side by side, the last one at the right edge.</summary>
    void ArrangeCounterPlates()
    {
        const float gap = 10;
        float rightEdge = 0;
        for (int i = m_plates.Length - 1; i >= 0; i--)
        {
            if (!m_plates[i].Object.Active) continue;
            var plate = m_plates[i].Object;
            plate.Position = plate.Position with { X = rightEdge - m_plates[i].Width / 2 };
            rightEdge -= m_plates[i].Width + gap;
        }
        m_countersWidth = -rightEdge;
    }

    public void In(AppScreen.HeaderType headerType, ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        m_isSlidingOut = false;
        SetType(headerType);
        if (IsShown) showAndPlay("In", finishDel, updateDel);
    }

    public void Out(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        m_isSlidingOut = IsShown;
        if (m_isSlidingOut) playAndHide("Out", finishDel, updateDel, () =>
        {
            m_isSlidingOut = false;
            SetType(AppScreen.HeaderType.None);
        });
        else SetType(AppScreen.HeaderType.None);
    }

    public void On(ObjectDelegate? finishDel, ObjectDelegate? updateDel) => showAndPlay("On", finishDel, updateDel);
    public void Off(ObjectDelegate? finishDel, ObjectDelegate? updateDel) => playAndHide("Off", finishDel, updateDel);

    public void ChangeScene()
    {
        var headerType = AppScreen.GetHeader(AppSceneManager.NextScreen);
        // While the header slides out, it still has its old type.
        if (headerType != CurrentHeaderType || m_isSlidingOut)
        {
            if (headerType is AppScreen.HeaderType.None or AppScreen.HeaderType.Mypage or AppScreen.HeaderType.Footer)
                Out(finishDel: null, updateDel: null);
            else In(headerType, finishDel: null, updateDel: null);
        }
        OnUpdateOthers();
    }

    /// <summary>Refreshes the counters that change with time.</summary>
    public void OnUpdate()
    {
        m_lpCont.OnUpdate();
        m_spCont.OnUpdate();
        m_tensionCont.OnUpdate();
    }

    /// <summary>Refreshes the counters that only the server changes.</summary>
    public void OnUpdateOthers()
    {
        m_jewelCont.OnUpdate();
        m_coinCont.OnUpdate();
        m_ticketCont.OnUpdate();
        m_tensionCont.OnUpdate();
    }

    public void ChangeTicket(TicketType type) => m_ticketCont.ChangeTicket(type);
}
