namespace Quorel.Features.LoginBonus;

/// <summary>The dialog that celebrates a large number of days with a large gift.</summary>
public sealed class LoginBonusTotal : Component
{
    /// <summary>The digits of the number of days, from the units up.</summary>
    [Authored] Sprite[] m_spriteNum = [];
    [Authored, Plays("In", "Out")] Animator m_animeMain = null!;
    [Authored] Label m_label = null!;
    [Authored] Picture m_texture = null!;
    [Authored] TouchArea m_col = null!;
    Action? m_finishDel;

    public void Init()
    {
        int days = AppSceneLoginBonus.Response.u_loginbonus_just!.login_count!.Value;
        ShowNumber(days);
        if (SysMaster.GetJustNearestMoreThan(days) is { } row)
        {
            var gift = new LoginBonusReward(row.type, row.num, row.option_id);
            m_texture.Texture = AppResourceManager.Load<Texture>(gift.Icon, AppSceneLoginBonus.TagName);
            m_label.Text = Sys.GetFixedString(m_label, gift.Text) ?? gift.Text;
        }
        TouchEvents.Of(m_col).Click = _ =>
        {
            AppBasicCueSheet.OkPlay();
            Close();
        };
    }

    public void In(Action finish)
    {
        m_finishDel = finish;
        Object.Active = true;
        m_animeMain.Restart("In");
    }

    void Close()
    {
        // Only the action of a tap is removed. The touch area stays until the dialog has gone, so that the page behind
        // it gets no taps.
        TouchEvents.Of(m_col).Click = null;
        m_animeMain.Restart("Out", () =>
        {
            m_finishDel?.Invoke();
            Object.Active = false;
        });
    }

    void ShowNumber(int days)
    {
        string digits = days.ToString();
        for (int i = 0; i < m_spriteNum.Length; i++)
        {
            m_spriteNum[i].Object.Active = i < digits.Length;
            if (i < digits.Length) m_spriteNum[i].Name = $"Num_Day_{digits[^(i + 1)]}";
        }
    }
}
