namespace Quorel.Features.Scout;

/// <summary>How many letters the player has, and how many sealed ones.</summary>
public sealed class DialogContMConfirmLetter : Component
{
    [Authored] Label m_letters = null!, m_sealed = null!;

    public void Show()
    {
        m_letters.Text = SysString.FormatCount(SysUser.ScoutLetterCount);
        m_sealed.Text = SysString.FormatCount(SysUser.ScoutLetterS_Count);
    }
}
