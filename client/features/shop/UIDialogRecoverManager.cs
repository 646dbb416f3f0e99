using Quorel.Data;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Features.Shop;

/// <summary>Asks before something is used up, uses it, and shows what it brought. It lives on the screen that needs it.</summary>
public sealed class UIDialogRecoverManager : SingletonComponent<UIDialogRecoverManager>
{
    UIDialogSimple? uiDialogSimpleNePo, uiDialogSimpleMi;
    Action? ok;
    UseItemInfo m_item = null!;

    /// <summary>The owner of all dialogs that it makes.</summary>
    public string TagName { get; set; } = AppTag.Dynamic;

    /// <summary>The open list from which the player chose.</summary>
    public UIDialogRecoverBase? BaseDialog { get; set; }

    /// <summary>SP and jewels before the last use for SP.</summary>
    public int TempSpValue { get; set; }
    public int TempDiamondValue { get; set; }

    /// <summary>Runs when a use is over.</summary>
    public Action? OnRefreshCallBack { get; set; }

    /// <summary>The manager of the present screen, made when there is none.</summary>
    public static UIDialogRecoverManager Of(string tagName)
    {
        var manager = Instance ?? AppSceneManager.CurrentObject!.Add<UIDialogRecoverManager>();
        manager.TagName = tagName;
        return manager;
    }

    public void PressUseItem(int itemID, int count) => Confirm(UseItemInfo.Item(itemID, count), Words.Di_Dialog_Recov_Title02_01);

    public void PressUseJewel(int useNum, Sys.ItemEffectType effectType) => Confirm(UseItemInfo.Jewels(useNum, effectType), Words.Di_Dialog_Recov_Title02_02);

    void Confirm(UseItemInfo item, Words title)
    {
        m_item = item;
        Ask(title, string.Format(Text(Words.Di_Dialog_Recov_Text02_01), item.itemName, item.count, item.unitString, item.typeString, item.Gain), lastCheck);
    }

    /// <summary>LP may have come back by themselves while the question stood there.</summary>
    void lastCheck()
    {
        if (AppUser.Lp >= AppUser.LpMax) Close(inFull);
        else if (m_item.recoverType == Sys.RecoverType.Diamond && SysUser.DiamondCount < m_item.count) Close(inLackJewel);
        else SysRequestRecover.Lp(m_item, response);
    }

    void response(enStatusCode status)
    {
        switch (status)
        {
            case enStatusCode.OK:
                StaticMenu.Instance?.Refresh();
                Close(() =>
                {
                    if (BaseDialog is { } list) list.Out(_ => inResultLPSP());
                    else inResultLPSP();
                });
                break;
            case enStatusCode.ConsumeLimit: Close(inTimeOut); break;
            case enStatusCode.UpperLimit: Close(inFull); break;
            default: DialogNetworkError.OpenTop(status); break;
        }
    }

    /// <summary>Only players who asked for it in the options see what has changed.</summary>
    void inResultLPSP()
    {
        if (SysOption.GetOptionLpSp() == 0) OnRefreshCallBack?.Invoke();
        else UIDialogManager.CreateResultLpSp(() => OnRefreshCallBack?.Invoke(), App.UI.Front, TagName).In(m_item);
    }

    void inLackJewel() => Ask(Words.Di_Dialog_Recov_Title05, Text(Words.Di_Dialog_Recov_Text08), () => Close(() =>
    {
        if (BaseDialog is { } list) list.Out(static _ => HeaderDialogs.Jewel());
        else HeaderDialogs.Jewel();
    }));

    void inTimeOut() => Tell(string.Format(Text(Words.Di_Dialog_Recov_Text06), m_item.itemName));
    void inFull() => Tell(string.Format(Text(Words.Di_Dialog_Recov_Text07), m_item.typeString));

    /// <summary>Yes leaves the question open: what it does closes it.</summary>
    void Ask(Words title, string text, Action yes)
    {
        uiDialogSimpleNePo ??= UIDialogManager.CreateSimple_NoYes(UIDialog.Icon.Caution, "", "", _ => uiDialogSimpleNePo!.Out(), _ => ok?.Invoke(), App.UI.Fore, TagName);
        uiDialogSimpleNePo.SetTitleText(Text(title));
        uiDialogSimpleNePo.Text = text;
        ok = yes;
        uiDialogSimpleNePo.In();
    }

    void Close(Action then) => uiDialogSimpleNePo!.Out(_ => then());

    void Tell(string text)
    {
        uiDialogSimpleMi ??= UIDialogManager.CreateSimple_Close(UIDialog.Icon.Caution, Text(Words.Di_Dialog_Recov_Title04), "", _ => uiDialogSimpleMi!.Out(), App.UI.Fore, TagName);
        uiDialogSimpleMi.Text = text;
        uiDialogSimpleMi.FinishOut = OnRefreshCallBack;
        uiDialogSimpleMi.In();
    }

    static string Text(Words id) => SysString.GetDialog(id) ?? "";
}
