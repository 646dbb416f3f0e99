using Quorel.Ui.List;

namespace Quorel.Features.Exchange;

/// <summary>Who says something in a set of voices, and how it begins.</summary>
public sealed class Menu_DialogContM_VoiceSet_Item : UIScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/DialogContM_VoiceSet_Item";
    const int Letters = 72;

    [Authored] Label m_name = null!, m_voice = null!;

    public void Show(int chara, string? words)
    {
        m_name.Text = SysString.GetCharaFirstName(chara);
        string line = (words ?? "").Replace("\r", "").Replace('\n', ' ');
        m_voice.Text = line.Length > Letters ? line[..Letters] + "…" : line;
    }
}
