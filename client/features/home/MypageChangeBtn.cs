namespace Quorel.Features.Home;

/// <summary>The button that brings the next actor of the line-up onto the page.</summary>
public sealed class MypageChangeBtn : Component
{
    const int LastSlot = 5;

    [Authored, Plays("In", "Out")] Animator m_changeBtnAnimation = null!;
    [Authored] TouchArea m_changeBtn = null!;
    [Authored] WidgetColorContainer m_changeBtnBase = null!;

    public void Initialize(Action? changeAction) => AppClickSoundEventClick.Get(m_changeBtn.Object).Click += _ =>
    {
        setGloabalValue(); // chooses the next favourite
        Enable(false);
        changeAction?.Invoke();
    };

    /// <summary>Moves on to the next place with a card, which is remembered until the game ends.</summary>
    public void setGloabalValue()
    {
        int favouriteSlot = NextSlot();
        AppGlobalManager.SetInt(AppSceneMypage.SelectCharaKey, favouriteSlot);
        AppSceneMypage.Instance!.selectCharaNumber = favouriteSlot;
    }

    public static int NextSlot()
    {
        int favouriteSlot = selectCharaNumberOverCheck(AppSceneMypage.Instance!.selectCharaNumber);
        // Skips the places of the line-up that have no card.
        for (int i = 0; i < LastSlot && !MypageVoiceManager.Instance!.charaVoiceDic.ContainsKey(favouriteSlot); i++)
            favouriteSlot = selectCharaNumberOverCheck(favouriteSlot);
        return favouriteSlot;
    }

    public static int selectCharaNumberOverCheck(int slot) => slot >= LastSlot ? 0 : slot + 1;

    public void Enable(bool isEnabled)
    {
        if (isEnabled) AppUICollider.UnblockTouches();
        else AppUICollider.BlockTouches();
        const int enabledColour = 0, disabledColour = 1;
        m_changeBtnBase.ApplyColorIndex = isEnabled ? enabledColour : disabledColour;
    }

    public void In(Action? action) => m_changeBtnAnimation.Restart("In", action);
    public void Out(Action? action) => m_changeBtnAnimation.Restart("Out", action);
}
