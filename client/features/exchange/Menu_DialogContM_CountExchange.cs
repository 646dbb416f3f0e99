namespace Quorel.Features.Exchange;

/// <summary>How many of an offer, and what all of them cost.</summary>
public sealed class Menu_DialogContM_CountExchange : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContM_CountExchange";

    /// <summary>A line of the bill.</summary>
    [Authored] public sealed class Line
    {
        public SceneObject m_place = null!;
        public Picture m_icon = null!;
        public Label m_name = null!, m_before = null!, m_after = null!;

        public void Show(ItemEventInfoObject? cost, int count)
        {
            m_place.Active = cost != null;
            if (cost == null) return;
            int have = SysUser.GetRewardItemCount(cost.type, cost.option_id);
            TouchEvents.Of(m_icon).Click = _ => ExchangeDialogManager.InItemInfo(cost);
            m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(cost.type, cost.option_id),
                AppSceneExchange.TagName);
            m_name.Text = SysString.GetRewardItem(cost.type, cost.option_id, SysString.CardNameType.CardNameOnly,
                SysString.TitleNameType.OneLine);
            m_before.Text = $"{have:#,0} →";
            Rolling.Of(m_after).To(have - cost.num * count, 0.3f);
        }
    }

    [Authored] Picture m_img = null!;
    [Authored] Label m_title = null!, m_limit = null!, m_num = null!, m_note = null!;
    [Authored] CommonButton m_minus = null!, m_plus = null!;
    [Authored] Line[] m_line = [];

    Offer m_offer = null!;

    public int Count { get; private set; } = 1;

    public void Init(Offer offer)
    {
        m_offer = offer;
        var reward = offer.Reward;
        m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id),
            AppSceneExchange.TagName);
        m_title.Text = offer.NameWith(SysString.CardNameType.CardName_CharaName_oneLine);
        m_title.Shrink();
        m_limit.Text = $"{offer.LeftText} · {offer.EndText}";
        m_minus.SetDelegate(_ => Add(-1));
        m_plus.SetDelegate(_ => Add(1));
        HeldButton.Let(m_minus, m_plus);
        foreach (var (line, cost) in m_line.Zip(offer.Costs))
            Rolling.Of(line.m_after).Set(SysUser.GetRewardItemCount(cost.type, cost.option_id));
        Add(0);
    }

    void Add(int more)
    {
        Count = Math.Clamp(Count + more, 1, m_offer.Most);
        m_num.Text = $"{Count}";
        Enable(m_minus, Count > 1);
        Enable(m_plus, Count < m_offer.Most);
        m_note.Text = Count < m_offer.Most
            ? ""
            : SysString.GetExchange(Count == m_offer.Left ? Ec_Dialog_Text09 : Ec_Dialog_Text08) ?? "";
        for (int i = 0; i < m_line.Length; i++) m_line[i].Show(m_offer.Costs.ElementAtOrDefault(i), Count);
    }

    static void Enable(CommonButton button, bool on)
    {
        if (on) button.Enable();
        else button.Disable();
    }
}
