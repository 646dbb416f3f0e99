
namespace Quorel.Features.Digest;

/// <summary>Somebody in large on a cloth in the colours of their troupe, and who they play.</summary>
public sealed class DigestActor : Component
{
    [Authored] Picture m_imgChr = null!;
    [Authored] Sprite m_cloth = null!, m_edge = null!;
    [Authored] Label m_name = null!, m_cast = null!, m_line = null!;

    /// <summary>Of spring, summer, autumn and winter, and of everybody else.</summary>
    [Authored] public Colour[] m_pale = [], m_deep = [];

    public void Show(int card_id, string cast, string? line)
    {
        var chara = SysMaster.GetCharaObjectFromCardID(card_id);
        int troupe = chara?.team_type is >= 1 and <= 4 and var team ? team - 1 : m_pale.Length - 1;
        (m_cloth.Tint, m_edge.Tint) = (m_pale[troupe], m_deep[troupe]);
        m_imgChr.Texture = AppResourceManager.Load<Texture>(SysPath.GetCard20(card_id), AppSceneDigestMain.TagName);
        (m_name.Text, m_cast.Text, m_line.Text) = (SysString.GetCharaFullName(chara?.chara_id ?? 0) ?? "", cast, line ?? "");
    }
}

/// <summary>Nine flaps that stop from the right. Where the number ends blank ones follow, so nobody knows before the last whether another digit comes.</summary>
public sealed class DigestGetScoreMain : Component
{
    /// <summary>Before they begin; and how many flaps turn by in a second.</summary>
    const float Covered = -1, Rattle = 24;
    const string Blank = "Digest_Blank";
    static readonly string[] s_digits = [.. Enumerable.Range(0, 10).Select(static digit => $"Digest_{digit}")];

    /// <summary>The units first; the comma before the thousands first.</summary>
    [Authored] Sprite[] m_flap = [], m_comma = [];

    long m_score;
    float m_stopped = Covered;

    /// <summary>So many have stopped; below 0 none has begun.</summary>
    [Authored] public float Stopped
    {
        get => m_stopped;
        set
        {
            if (m_stopped == value) return;
            m_stopped = value;
            Draw();
        }
    }

    public long Score => m_score;

    /// <param name="score">More than nine digits show nines.</param>
    public void Set(long score)
    {
        m_score = Math.Clamp(score, 0, (long)Math.Pow(10, m_flap.Length) - 1);
        Draw();
    }

    /// <summary>The places that the number needs.</summary>
    int Digits => m_score == 0 ? 1 : (int)Math.Log10(m_score + 0.5) + 1;

    protected override void Tick(float step)
    {
        if (m_stopped >= 0 && m_stopped < m_flap.Length) Draw();
    }

    void Draw()
    {
        int turned = (int)(Time.Now * Rattle);
        long rest = m_score;
        for (int i = 0; i < m_flap.Length; i++, rest /= 10)
            m_flap[i].Name = m_stopped < 0 ? Blank : i >= (int)m_stopped ? s_digits[(turned * 7 + i * 3) % 10] : i < Digits ? s_digits[rest % 10] : Blank;
        // A comma comes with the flap at its left, or it would tell.
        for (int i = 0; i < m_comma.Length; i++) m_comma[i].Object.Active = m_stopped > 3 * (i + 1) && Digits > 3 * (i + 1);
    }
}

/// <summary>A hand in a wetsuit comes up over the edge. Sometimes it has a chest; mostly a fork.</summary>
public sealed class DigestChest : Component
{
    [Authored] SceneObject m_box = null!, m_fork = null!;

    public bool HasChest
    {
        get => m_box.Active;
        set => (m_box.Active, m_fork.Active) = (value, !value);
    }

    /// <summary>It stands.</summary>
    public void Thump()
    {
        if (HasChest) AppSceneDigestMain.Sound(SysSound.GetDigestSe(), "se_Digest01");
    }
}
