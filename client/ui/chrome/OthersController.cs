/*
 * Shows one of the player's counts with digit and comma sprites. OnUpdate picks the count by
 * m_type, and for tickets also by m_ticketType, then hands it to SetNumber, which can also be
 * called directly with a number. SetNumber sets the digits through Digits.Show, then the commas,
 * and last the scale of m_table, which depends on which sprites are visible by then.
 */
namespace Quorel.Ui.Chrome;

/// <summary>A counter of something that the player has, such as coins or tickets.</summary>
public sealed class OthersController : AutoHierarchy
{
    public enum OthersType { Jewel, Coin, Ticket, Rank, Tension, ScoutLetter, ScoutLetterS }

    /// <summary>Arranges the digits without gaps.</summary>
    [Authored] Table? m_table;
    [Authored] Sprite[] m_number = [], m_comma = [];
    [Authored] public OthersType m_type;

    /// <summary>The width that the digits may take. Longer numbers are drawn smaller; 0 sets no limit.</summary>
    [Authored] public float AvailableWidth { get; set; }
    [Authored] Sprite? m_ticket;
    [Authored] SceneObject? m_unit;
    CommonHeaderManager.TicketType m_ticketType;

    /// <summary>
    /// Sprites are numbered from 1 without gaps, since the search ends at the first missing number:
    /// Num_1, Num_2 and Num_4 give two sprites. Num_1 comes first and so shows the units.
    /// </summary>
    protected override void Reset()
    {
        setHierarchy(out m_table);
        m_number = FindSprites("Num_");
        m_comma = FindSprites("Comma_");

        Sprite[] FindSprites(string name)
        {
            var sprites = new List<Sprite>();
            while (Object.FindFirst<Sprite>($"{name}{sprites.Count + 1}") is { } sprite) sprites.Add(sprite);
            return [.. sprites];
        }
    }

    protected override void Begin()
    {
        if (m_unit != null) m_unit.Active = true; // the word behind the number
    }

    public void OnUpdate()
    {
        // Ticket counts don't wait for u_status. For the other types, the number shown before
        // stays while u_status is null.
        if (m_type == OthersType.Ticket) SetNumber(TicketCount);
        else if (SysUser.User.u_status is { } status)
            SetNumber(m_type switch
            {
                OthersType.Jewel => SysUser.DiamondCount,
                OthersType.Coin => status.coin,
                OthersType.Tension => status.tension,
                OthersType.ScoutLetter => SysUser.ScoutLetterCount,
                OthersType.ScoutLetterS => SysUser.ScoutLetterS_Count,
                _ => 0,
            });
    }

    int TicketCount => m_ticketType switch
    {
        CommonHeaderManager.TicketType.Spring => SysUser.TicketSpringCount,
        CommonHeaderManager.TicketType.Summer => SysUser.TicketSummerCount,
        CommonHeaderManager.TicketType.Autumn => SysUser.TicketAutumnCount,
        CommonHeaderManager.TicketType.Winter => SysUser.TicketWinterCount,
        CommonHeaderManager.TicketType.Mix => SysUser.TicketMixCount,
        _ => SysUser.TicketCount,
    };

    public void SetNumber(int shownNumber)
    {
        if (Digits.Show(m_number, shownNumber, m_type == OthersType.Rank ? "Num_Rank" : "Num_Gauge"))
            m_table?.ArrangeSoon();
        // The first comma appears from 1,000, the second from 1,000,000. An int has room for the
        // limits of three commas.
        for (int i = 0, minValueWithComma = 1000; i < m_comma.Length; i++, minValueWithComma *= 1000)
            m_comma[i].Object.Active = shownNumber >= minValueWithComma;
        bool isWidthLimited = AvailableWidth > 0;
        if (isWidthLimited && m_table != null)
        {
            // Only visible sprites count. With 90 units available, a number 120 wide is scaled to
            // 0.75, while one 60 wide keeps scale 1.
            float numberWidth = GetWidth(m_number) + GetWidth(m_comma);
            m_table.Object.Scale = new(Math.Min(1, AvailableWidth / numberWidth));
        }

        static float GetWidth(Sprite[] sprites)
        {
            float width = 0;
            foreach (var sprite in sprites) if (sprite.Object.Active) width += sprite.Width;
            return width;
        }
    }

    public void ChangeTicket(CommonHeaderManager.TicketType type)
    {
        // Set before OnUpdate, which reads it through TicketCount.
        m_ticketType = type;
        OnUpdate();
        // The enum's numeric value selects the icon, so 3 gives IconTicket03.
        if (m_ticket != null) m_ticket.Name = $"IconTicket0{(int)type}";
    }
}
