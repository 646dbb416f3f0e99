using Quorel.Features.Shop;
using Words = Quorel.Text.FixedStringAppStringDigestUnitSel.ID;

namespace Quorel.Features.Casting;

/// <summary>
/// The panel with the boost, the expected points, whether these suffice, and the buttons to start or to give up.
/// </summary>
public sealed partial class DigestUnitSelCtrlBtnSet : CommonAnimatorObject
{
    const string ChosenBoost = "Dg_BtnBoost_1", OtherBoost = "Dg_BtnBoost_0";
    const float RollSeconds = 0.3f;

    /// <summary>The buttons for a boost of 1 to 5 SP.</summary>
    [Authored] Sprite[] m_boost = [];
    [Authored] Label m_points = null!, m_goal = null!, m_hint = null!, m_sp = null!;
    [Authored] Sprite m_lamp = null!;
    [Authored] CommonButton m_btnStart = null!, m_btnRetire = null!;

    /// <summary>The colours of the text about the expected points: when they suffice, and when they don't.</summary>
    [Authored] public Colour m_enoughPointsColour, m_tooFewPointsColour;

    DigestUnitSelCtrlUnit m_units = null!;
    UIDialogRecoverSP? m_uiDialogSp;

    static AppSceneDigest Screen => AppSceneDigest.Instance!;
    static DigestData.Info Data => Screen.data;
    static DigestData.PlayInfo Choice => Screen.data.PlayInfo;

    /// <summary>Whether the cast is complete: five actors and a guest.</summary>
    static bool isDeckSet => Choice.IsGuest && Data.Deck.IsFull;
    static bool isEnoughSp => AppUser.Sp >= Choice.SelectedBoostNo;

    /// <summary>
    /// Whether an event counts the points. An outing that stays open after its event brings none, and can't be given
    /// up.
    /// </summary>
    static bool isEventOn => Data.BasicInfo.IsEvent && !DigestUnitSelUtil.IsOutingAfterEvent(Data);

    public void OnAwake(DigestUnitSelCtrlUnit units)
    {
        m_units = units;
        for (int i = 0; i < m_boost.Length; i++)
        {
            int boost = i + 1;
            AppClickSoundEventClick.Get(m_boost[i].Object).Click += _ => ChooseBoost(boost);
        }
        m_btnStart.SetLabel(ShowKind.m_buttonStart.Text());
        m_btnStart.SetDelegate(_ => onPressStart());
        m_btnRetire.Object.Active = isEventOn;
        m_btnRetire.SetLabel(ShowKind.m_buttonRetire.Text());
        m_btnRetire.SetDelegate(static _ => InEventStop());
        ChooseBoost(Choice.SelectedBoostNo);
    }

    void ChooseBoost(int boost)
    {
        Choice.SelectedBoostNo = boost;
        for (int i = 0; i < m_boost.Length; i++) m_boost[i].Name = i + 1 == boost ? ChosenBoost : OtherBoost;
        m_sp.Text = $"−{boost}"; // the stamina that the show uses up
        m_units.SetPtLabelAdlib();
        Refresh();
    }

    /// <summary>Updates the panel after another unit, guest or boost was chosen.</summary>
    public void Refresh()
    {
        SetStartBtn();
        ViewMaybePt(); // the points to expect
    }

    void SetStartBtn()
    {
        if (m_btnStart.IsGreyedOut == isDeckSet) m_btnStart.SetGreyedOut(!isDeckSet);
    }

    /// <summary>Shows the expected points, whether they reach the goal, and which boost would help.</summary>
    void ViewMaybePt()
    {
        Rolling.Of(m_points).RunTo(Data.SatisfyPoint, RollSeconds);
        var (goalText, isEnough) = CompareWithGoal(Choice.SelectedBoostNo);
        m_goal.Text = goalText.Text();
        m_goal.Tint = isEnough ? m_enoughPointsColour : m_tooFewPointsColour;
        m_lamp.Name = isEnough ? SpriteNames.TickedBox : SpriteNames.EmptyBox;
        m_hint.Text = GetHint(isEnough);
    }

    string GetHint(bool isEnough)
    {
        if (!isDeckSet) return Dg_BoostHint.Text();
        int sufficientBoost = Enumerable.Range(1, m_boost.Length)
            .FirstOrDefault(static boost => CompareWithGoal(boost).IsEnough);
        if (isEnough)
        {
            // Points above the goal count only in events. Elsewhere the player is told that a lower boost would do.
            if (isEventOn) return Dg_BoostHint.Text();
            if (sufficientBoost >= Choice.SelectedBoostNo) return Dg_BoostPlenty.Text();
        }
        if (sufficientBoost > 0) return Dg_BoostHelps.Text(ShowEstimate.PointFactorsBySp[sufficientBoost]);
        return (Data.BasicInfo.IsEventEtude ? Dg_NothingHelpsDuel : Dg_NothingHelps).Text();
    }

    static (Words GoalText, bool IsEnough) CompareWithGoal(int boost)
    {
        long points = Data.Deck.PointsByBoost[boost];
        if (!Data.BasicInfo.IsEventEtude)
            return points >= Data.Digest.remain ? (Dg_GetText01, IsEnough: true) : (Dg_GetText02, IsEnough: false);
        if (points >= Data.Etude.max) return (Dg_GetText03, IsEnough: true);
        return points >= Data.Etude.need ? (Dg_GetText04, IsEnough: true) : (Dg_GetText05, IsEnough: false);
    }

    void onPressStart()
    {
        FirstShow.HidePointer();
        FirstShow.Finish();
        if (!isDeckSet) DigestUnitSelDialogManager.TellCardsAreMissing();
        else if (isEnoughSp) ShowKind.m_apiStart();
        else InRecoverSP();
    }

    void InRecoverSP()
    {
        m_uiDialogSp ??= UIDialogManager.CreateRecoverSP(finishDel: null, App.UI.Front, AppSceneDigest.TagName);
        // The show starts as soon as the player has recovered enough SP.
        UIDialogRecoverManager.Instance!.OnRefreshCallBack = static () =>
        {
            if (isEnoughSp) ShowKind.m_apiStart();
        };
        m_uiDialogSp.In(Choice.SelectedBoostNo);
        Screen.InSubTutorialSPDialog();
    }
}
