using CharaType = Quorel.Core.Sys.CharaType;

namespace Quorel.Features.Cards;

/// <summary>Shows the card's character as a small figure, which moves while its page is open.</summary>
public sealed class UIDialogCardDetailSdChr : Component
{
    [Authored] SceneObject m_linkSd = null!;
    [Authored] TouchArea m_col = null!;

    SdFigure? m_sdChr, m_sdZigg, m_sdPebblo;
    Tag m_tagName;

    /// <summary>The figure of the card that is shown.</summary>
    SdFigure? m_sdChrBase;

    /// <summary>Makes the figures react to taps. Called once, when the dialog has been made.</summary>
    public void CreateSd(Tag tagName)
    {
        m_tagName = tagName;
        TouchEvents.Of(m_col).Click = _ => m_sdChrBase?.TouchAction();
    }

    public void Init(int cardId)
    {
        m_sdChrBase?.SetActive(false);
        m_sdChrBase = null;
        var card = SysMaster.GetCardObject(cardId)!;
        int charaType = SysMaster.GetCharaObject(card)?.chara_type ?? 0;
        switch ((CharaType)charaType)
        {
            case CharaType.Main or CharaType.Sub or CharaType.Mob or CharaType.ExpOthers:
                m_sdChrBase = m_sdChr ??= new SdPerson(m_linkSd, m_tagName);
                break;
            case CharaType.SkillOthers:
                m_sdChrBase = m_sdZigg ??= new SdMascot(SysPath.SdChr.Prefab.Zigg, SdMascot.CrabWaits,
                    [SdMascot.CrabRuns, SdMascot.CrabWaves], m_linkSd, m_tagName);
                break;
            case CharaType.SellOthers:
                m_sdChrBase = m_sdPebblo ??= new SdSeal(m_linkSd, m_tagName);
                break;
            default:
                App.LogError($"chrType is error:[{charaType}]");
                return;
        }
        m_sdChrBase.SetTexture(AppResourceManager.Load<Texture>(SysPath.GetSdChr(cardId),
            UIDialogCardDetail.CardTextureTagName));
        m_sdChrBase.SetEffect(card); // the glow of rare cards of Pebblo
        m_sdChrBase.SetActive(true);
    }

    /// <summary>Shows the figure and starts its motion, or hides the figure and stops it.</summary>
    public void Enable(bool enable)
    {
        if (Object.Active == enable) return;
        Object.Active = enable;
        if (enable) m_sdChrBase?.AnimeWait();
        else m_sdChrBase?.AnimeStop();
    }

    protected override void Tick(float step) => m_sdChrBase?.TimeUpdate();
}
