using Comm.Core.Api.GenericObjects.Others;
using Quorel.Ui.List;

namespace Quorel.Features.Exchange;

/// <summary>An offer in the list: a tap on its picture tells more, its button shows the price.</summary>
public sealed class ExchangeScrollViewItem : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Exchange_Item";

    /// <summary>A price of one kind stands in the middle.</summary>
    const float AloneRight = 40;

    /// <summary>What one of the things costs.</summary>
    [Authored] public sealed class Price
    {
        public SceneObject m_place = null!;
        public Picture m_icon = null!;
        public Label m_num = null!;

        public void Show(ItemEventInfoObject? cost)
        {
            m_place.Active = cost != null;
            if (cost == null) return;
            m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(cost.type, cost.option_id), AppSceneExchange.TagName);
            m_num.Text = SysString.CreateSeparatedString(cost.num);
        }
    }

    [Authored] Picture m_img = null!;
    [Authored] TouchArea m_inset = null!;
    [Authored] Label m_name = null!, m_left = null!, m_limit = null!;
    [Authored] Price[] m_price = [];
    [Authored] CommonButton m_button = null!;

    public override void InsideCallBack(int index)
    {
        var (main, offer) = (ExchangeMain.Instance!, ExchangeMain.Instance!.At(index));
        var reward = offer.Reward;
        m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id), AppSceneExchange.TagName);
        m_name.Text = SysString.GetRewardItem(reward.type, reward.option_id, SysString.CardNameType.CharaNameOnly,
            SysString.TitleNameType.OneLine) + (reward.num > 1 ? " " + SysString.GetRewardCount(reward.type, reward.num, reward.option_id) : "");
        string card = reward.type == (int)Sys.ItemType.Card ? SysString.GetCardName_bracket(reward.option_id ?? 0) + "· " : "";
        m_left.Text = card + offer.LeftText;
        if (offer.End is { } end) TimeLeft.Show(m_limit, end, Offer.TimeText, main.Refresh);
        else
        {
            m_limit.Object.Get<TimeLeft>()?.Discard();
            m_limit.Text = "";
        }
        for (int i = 0; i < m_price.Length; i++) m_price[i].Show(offer.Costs.ElementAtOrDefault(i));
        m_price[0].m_place.Place = new(offer.Costs.Length > 1 ? 0 : AloneRight, 0, 0);
        if (offer.Most > 0 || offer.LacksPearls) m_button.Enable();
        else m_button.Disable();
        m_button.SetDelegate(_ => ExchangeDialogManager.InCountExchange(offer));
        TouchEvents.Of(m_inset).Click = _ => ExchangeDialogManager.InItemInfo(reward);
    }

    public override void OutsideCallBack(int index) { }
}
