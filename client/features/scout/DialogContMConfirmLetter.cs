namespace Quorel.Features.Scout;

/// <summary>
/// The content of a dialog that tells how many letters and sealed letters the player has: items that come with cards.
/// </summary>
public sealed class DialogContMConfirmLetter : Component
{
    [Authored] Label m_letters = null!, m_sealed = null!;

    public void Show()
    {
        m_letters.Text = SysString.FormatCount(SysUser.ScoutLetterCount);
        m_sealed.Text = SysString.FormatCount(SysUser.ScoutLetterS_Count); // the sealed letters
    }
}
