namespace Quorel.Features.Exchange;

/// <summary>An offer in the list: a tap on its picture tells more, its button shows the price.</summary>
public sealed class ExchangeScrollViewItem : Component
{
    public const string Path = "Prefab/UI/Menu/Menu_Exchange_Item";

    /// <summary>How far right the icon stands when an offer has a single price, so that it is in the middle.</summary>
    const float SingleIconOffset = 40;

    /// <summary>The width of an offer's name.</summary>
    const float NameWidth = 370;

    /// <summary>The width of a card's name, which leaves room for the card's values beside it.</summary>
    const float NameWidthOfCard = 166;

    [Authored] Picture m_img = null!;
    [Authored] TouchArea m_pictureField = null!;
    [Authored] Label m_name = null!, m_info = null!, m_remainingCount = null!, m_limit = null!;
    [Authored] ExchangeItemIcon[] m_iconBf = [];
    [Authored] ExchangeCardParam m_param = null!;
    [Authored] CommonButton m_button = null!;

    /// <summary>The limit's colours, for an offer that ends and for one that is always there.</summary>
    [Authored] public Colour m_ends, m_stays;

    public void Show(Offer offer)
    {
        var reward = offer.Reward;
        m_img.Texture = AppResourceManager.Load<Texture>(
            SysPath.GetIcon(reward.type, reward.option_id), AppSceneExchange.TagName);
        m_name.Text = offer.NameWith(SysString.CardNameType.CharaNameOnly);
        int? cardId = reward.type == (int)Sys.ItemType.Card ? reward.option_id : null;
        m_info.Text = offer.Info;
        m_remainingCount.Text = reward is { type: (int)Sys.ItemType.VoiceSet, option_id: { } voiceSetId }
            ? $"{Offer.YearOf(voiceSetId)} · {offer.RemainingText}"
            : offer.RemainingText;
        m_name.Width = cardId == null ? NameWidth : NameWidthOfCard;
        m_param.Setup(cardId);
        var (endingColour, permanentColour) = (m_ends, m_stays);
        m_limit.Tint = offer.End == null ? permanentColour : endingColour;
        if (offer.End is { } endDate)
            TimeLeft.Show(m_limit, endDate, Offer.TimeText, static () => ExchangeMain.Instance.RefreshList());
        else
        {
            m_limit.Object.Get<TimeLeft>()?.Discard();
            m_limit.Text = Ec_LimitOff.Text();
        }
        var priceIcons = m_iconBf;
        for (int i = 0; i < priceIcons.Length; i++) priceIcons[i].Setup(offer.Costs.ElementAtOrDefault(i));
        bool hasSinglePrice = offer.Costs.Length <= 1;
        priceIcons[0].m_place.Position = new(hasSinglePrice ? SingleIconOffset : 0, 0, 0);
        if (offer.MaxCount > 0) m_button.Enable();
        else m_button.Disable();
        m_button.SetDelegate(_ =>
        {
            if (offer.MaxCount > 1) ExchangeDialogManager.InCountExchange(offer);
            else ExchangeDialogManager.InConfirmExchange(exchangeCount: 1, offer);
        });
        TouchEvents.Of(m_pictureField).Click = _ => ExchangeDialogManager.InItemInfo(reward);
    }
}

/// <summary>A part of an offer's price: an icon and a number.</summary>
[Authored]
public sealed class ExchangeItemIcon
{
    public SceneObject m_place = null!;
    public Picture m_texture = null!;
    public Label m_labelNum = null!;

    public void Setup(ItemEventInfoObject? cost)
    {
        m_place.Active = cost != null;
        if (cost == null) return;
        m_texture.Texture = AppResourceManager.Load<Texture>(
            SysPath.GetIcon(cost.type, cost.option_id), AppSceneExchange.TagName);
        m_labelNum.Text = SysString.CreateSeparatedString(cost.num);
    }
}

/// <summary>The values that an offered card has at its first level.</summary>
public sealed class ExchangeCardParam : CommonCardParamObject
{
    const string SpriteNameTypeIcon = "Icon_Type0{0}";

    [Authored] Sprite m_sprite = null!;

    /// <param name="card_id">The offered card; null for any other offer, which hides the values.</param>
    public void Setup(int? card_id)
    {
        Object.Active = card_id != null;
        if (card_id is not { } card) return;
        SetTypeIcon(SysMaster.GetCardObject(card)?.attr_type ?? 0);
        var cardValues = SysMaster.GetCardParamator(card, card_level: 1, specialtraining: 0);
        SetNum(cardValues.comedy, cardValues.action, cardValues.serious);
        SetBoostColor(SysMaster.GetBoostCardObject(AppSceneExchange.BoostList, card) is { boost_type: not 0 });
    }

    void SetTypeIcon(int attr_type) => m_sprite.Name = string.Format(SpriteNameTypeIcon, attr_type);

    protected override void Reset()
    {
        base.Reset();
        setHierarchy(out m_sprite, "Sprite");
    }
}
