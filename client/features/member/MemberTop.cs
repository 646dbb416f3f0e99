using Jump = Quorel.Features.Member.AppSceneMember.Jump;

namespace Quorel.Features.Member;

/// <summary>
/// The first page of the company, a dressing room: eight ways to look after the cards, and five of the player's
/// favourites in front of the mirror.
/// </summary>
public sealed class MemberTop : MemberCommonBase
{
    /// <summary>The seconds after which the next actor waves.</summary>
    const float HandWaveDelay = 8;

    [Authored]
    CommonButton m_btnUnit = null!, m_btnLevelUp = null!, m_btnParamUp = null!, m_btnEvolution = null!,
        m_btnList = null!, m_btnSale = null!, m_btnStorage = null!, m_btnHelp = null!;
    [Authored] CampaignPop m_pop = null!;
    [Authored] SceneObject m_evolutionDisp = null!;
    [Authored] Label m_evolutionNum = null!;

    /// <summary>The places where the actors stand.</summary>
    [Authored] SceneObject[] m_person = [];
    readonly List<SdPerson> m_figures = [];
    float m_timeSinceHandWave;

    protected override void Made()
    {
        m_btnUnit.SetDelegate(_ => Leave(Jump.Unit));
        m_btnLevelUp.SetDelegate(_ => OpenList(AppSceneMember.ListType.LevelUp));
        m_btnParamUp.SetDelegate(_ => Leave(Jump.ParamUp));
        m_btnEvolution.SetDelegate(_ => OpenList(AppSceneMember.ListType.Evolution));
        m_btnList.SetDelegate(_ => Leave(Jump.TabList));
        m_btnSale.SetDelegate(_ => Leave(Jump.Sale));
        m_btnStorage.SetDelegate(_ => Leave(Jump.Storage));
        m_btnHelp.SetDelegate(static _ => Dialogs.MemberTopHelpDialogOpen());
    }

    public override void Init()
    {
        m_pop.Init(); // the campaigns that run now
        SetTitle(Mb_Title01, Mb_Title01_FlowText01, Mb_Title01_FlowText02, Mb_Title01_FlowText03);
        StaticMenu.Instance?.ClearDelegate();
        StaticMenu.Instance?.SetBeginDelegate(() => Leave(StaticMenu.Instance.Finish)); // then opens the next screen
        StaticMenu.Instance?.SetPageTop(static () => { });
        int bloomableCount = CountReadyToBloom();
        m_evolutionDisp.Active = bloomableCount > 0;
        m_evolutionNum.Text = bloomableCount.ToString();
        ShowCompany();
        In(TutorialSubDef.ScreenType.Member_Top);
    }

    protected override void Release() { }

    void OpenList(AppSceneMember.ListType listType)
    {
        AppSceneMember.listType = listType;
        Leave(Jump.List);
    }

    /// <summary>
    /// Returns how many kinds of cards could bloom now, because the player has a free card to use up for it.
    /// </summary>
    static int CountReadyToBloom()
    {
        var spareCards = CardData.memberCardDataList.Where(static card => !card.grayedOutData.evolutionPertner)
            .ToLookup(static card => card.BloomGroupId);
        return CardData.memberCardDataList.GroupBy(static card => card.BloomGroupId)
            .Count(group => group.Any(card => !card.grayedOutData.evolutionBase
                && spareCards[group.Key].Any(spareCard => spareCard.CardNo != card.CardNo)));
    }

    /// <summary>The card ids of the player's favourites, who also stand on the home page.</summary>
    static int[] FavouriteCardIds =>
        [.. (SysUser.GetUnitArray(Sys.UnitType.Favorite, deckNo: 1) ?? []).OfType<long>()
            .Select(SysUser.GetCardObject).OfType<UCardObject>()
            .Select(static card => card.card_id)];

    static Texture? LoadPicture(int cardId) =>
        AppResourceManager.Load<Texture>(SysPath.GetSdChr(cardId), MemberManager.TagName);

    /// <summary>
    /// Has the pictures of the favourites loaded in the background, while the screen before is still there.
    /// </summary>
    public static void PreloadFavourites()
    {
        foreach (int cardId in FavouriteCardIds) LoadPicture(cardId);
    }

    void ShowCompany()
    {
        int[] cardIds = FavouriteCardIds;
        for (int i = 0; i < m_person.Length; i++)
        {
            if (i == m_figures.Count)
            {
                var newPerson = new SdPerson(m_person[i], MemberManager.TagName);
                m_figures.Add(newPerson);
                if (m_person[i].FindFirst<TouchArea>() is { } area)
                    TouchEvents.Of(area).Click = _ => newPerson.TouchAction();
            }
            var person = m_figures[i];
            person.SetActive(i < cardIds.Length);
            if (i >= cardIds.Length) continue;
            person.SetTexture(LoadPicture(cardIds[i]));
            person.AnimeWait();
        }
    }

    protected override void Tick(float step)
    {
        foreach (var person in m_figures) person.TimeUpdate();
        m_timeSinceHandWave += step;
        if (m_timeSinceHandWave < HandWaveDelay || m_figures.Count == 0) return;
        m_timeSinceHandWave = 0;
        m_figures[Random.Shared.Next(m_figures.Count)].TouchAction();
    }
}
