namespace Quorel.Features.LoginBonus;

/// <summary>A day on the ticket of a login bonus: its gift, and the place for its stamp.</summary>
public sealed class LoginBonusItem : Component
{
    public enum State { None, OnStamp, OnLightLine }

    [Authored, Plays("Off", "In_Circle", "In_Stamp", "In_Lightline", "On_Stamp", "On_Lightline",
        "On_Lightline_SeOff")]
    Animator m_anime = null!;
    [Authored] Picture m_texture = null!;
    [Authored] Label m_labelNum = null!, m_labelName = null!;
    [Authored] SceneObject m_todayLight = null!;

    public State CurrentState { get; private set; }

    /// <param name="isToday">Whether the day is today's, which is lit.</param>
    public void Show(LoginBonusReward gift, bool isToday)
    {
        SetTexture(gift.Icon);
        m_labelNum.Text = gift.Number;
        m_labelName.Text = gift.Name;
        m_todayLight.Active = isToday;
    }

    public void SetTexture(string path) =>
        m_texture.Texture = AppResourceManager.Load<Texture>(path, AppSceneLoginBonus.TagName);

    public void InCircle(Action? finish = null) => m_anime.Restart("In_Circle", finish);
    public void InStamp(Action? finish = null) => m_anime.Restart("In_Stamp", finish);
    public void InLightline(Action? finish = null) => m_anime.Restart("In_Lightline", finish); // glows
    public void OnStamp(Action? finish = null) => Play("On_Stamp", State.OnStamp, finish);
    public void OnLightline(Action? finish = null) => Play("On_Lightline", State.OnLightLine, finish); // glows
    public void Off(Action? finish = null) => Play("Off", State.None, finish);

    /// <summary>Lets the light on this day blink twice and go out.</summary>
    public void OnLightlineSeOff(Action? finish = null) =>
        Play("On_Lightline_SeOff", State.None, () => m_anime.Restart("On_Lightline_SeOff", finish)); // blinks

    /// <summary>A day that was stamped while the page was hidden gets its stamp when the page appears.</summary>
    protected override void Shown()
    {
        if (CurrentState == State.OnStamp) OnStamp();
    }

    void Play(string animation, State newState, Action? finish)
    {
        CurrentState = newState;
        m_anime.Restart(animation, finish);
    }
}

/// <summary>The gift of a day.</summary>
public readonly record struct LoginBonusReward(int Type, int Num, int? OptionId)
{
    public string Icon => SysPath.GetIcon(Type, OptionId);

    /// <summary>The amount of the gift, such as "5,000" for money or "×3" for things.</summary>
    public string Number =>
        (Sys.ItemType)Type is Sys.ItemType.FreeDiamond or Sys.ItemType.Coin or Sys.ItemType.FriendPoint
            ? SysString.CreateSeparatedString(Num)
            : SysString.FormatCount(Num);
    public string Name =>
        SysString.GetRewardItem(Type, OptionId, SysString.CardNameType.Default, SysString.TitleNameType.OneLine);
    public string Text => SysString.GetReward(Type, Num, OptionId);
}
