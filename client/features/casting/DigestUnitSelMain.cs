using Cursor = Quorel.Features.Tutorial.TutorialMainDef.CursorType;

namespace Quorel.Features.Casting;

/// <summary>
/// The page of the casting screen: first the list of guests, then the units, the poster and the boost.
/// </summary>
public sealed class DigestUnitSelMain : Component
{
    [Authored] DigestUnitSelCtrlGuestSelect m_ctrlGuestSelect = null!;
    [Authored] DigestUnitSelCtrlInfo m_ctrlInfo = null!;
    [Authored] DigestUnitSelCtrlUnit m_ctrlUnit = null!;
    [Authored] DigestUnitSelCtrlBtnSet m_ctrlBtnSet = null!;

    /// <summary>
    /// Moves out what the page shows, the list of guests or the units, and then calls the given action.
    /// </summary>
    Action<Action> m_finishOut = null!;

    static AppSceneDigest Screen => AppSceneDigest.Instance!;

    public void OnAwake()
    {
        m_ctrlInfo.Object.Active = m_ctrlUnit.Object.Active = m_ctrlBtnSet.Object.Active = false;
        m_ctrlGuestSelect.OnAwake(guestSelect);
        DigestUnitSelUtil.SetTitleBarText_Guest(Screen.data);
        m_finishOut = onMovedOut => m_ctrlGuestSelect.Out(onMovedOut, thenAllowsTouches: true);
    }

    public void OnGuestSelect(Action onShown) => m_ctrlGuestSelect.In(() =>
    {
        onShown();
        FirstShow.PointAt(Cursor.FirstGuest);
    }, thenAllowsTouches: true);

    public void OnOut(Action onMovedOut) => m_finishOut(onMovedOut);

    void guestSelect(DigestData.GuestInfo guest)
    {
        FirstShow.HidePointer();
        Screen.Guests.SetcurrentGuestInfo(guest);
        PageCover.ChangePage(PageCover.Direction.Up, () => Run(OnDigestUnitSelStart()));
    }

    /// <summary>Builds the units while the list of guests is still visible, then shows them.</summary>
    IEnumerator OnDigestUnitSelStart()
    {
        AppUICollider.BlockTouches();
        AppLoading.On();
        yield return null;
        m_ctrlInfo.Show(Screen.data, Screen.Poster);
        for (var units = m_ctrlUnit.OnAwake(unitGuestSelect, m_ctrlBtnSet.Refresh); units.MoveNext();)
            yield return null;
        m_ctrlBtnSet.OnAwake(m_ctrlUnit);
        AppLoading.Off();
        AppUICollider.UnblockTouches();
        ShowUnits();
    }

    void ShowUnits()
    {
        m_ctrlGuestSelect.Object.Active = false;
        DigestUnitSelUtil.SetTitleBarText(Screen.data);
        m_finishOut = onMovedOut =>
        {
            m_ctrlInfo.Out(finishDel: null, thenAllowsTouches: true);
            m_ctrlBtnSet.Out(finishDel: null, thenAllowsTouches: true);
            m_ctrlUnit.Out(onMovedOut, thenAllowsTouches: true);
        };
        m_ctrlInfo.On(finishDel: null, thenAllowsTouches: true);
        m_ctrlBtnSet.On(finishDel: null, thenAllowsTouches: true);
        m_ctrlUnit.On(
            () => Screen.InSubTutorial(static () => FirstShow.PointAt(Cursor.FirstStart)), thenAllowsTouches: true);
    }

    /// <summary>Called when the player chooses another guest beside the units.</summary>
    void unitGuestSelect(DigestData.GuestInfo guest)
    {
        Screen.Guests.SetcurrentGuestInfo(guest);
        m_ctrlUnit.ChangeUnitInfo();
    }
}
