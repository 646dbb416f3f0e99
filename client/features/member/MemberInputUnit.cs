namespace Quorel.Features.Member;

/// <summary>A cast's name, which a tap lets the player change.</summary>
public sealed class MemberInputUnit : Component
{
    public const string Path = "Prefab/UI/Member/DialogContS_InputUnit";

    [Authored] Label unitName = null!;
    [Authored] TouchArea inputBase = null!;

    Action<string, string> m_edit = static (_, _) => { };

    /// <param name="edit">Told the present name when the player wants to change it, and what was typed before the field
    /// was clicked.</param>
    public void OnStart(Action<string, string> edit)
    {
        m_edit = edit;
        AppClickSoundEventClick.Get(inputBase.Object).Click += _ => edit(unitName.Text, "");
    }

    public void OnSet(string name) => unitName.Text = name;

    protected override void AfterTick(float step)
    {
        if (UIDialogUIInput.TypedFor(inputBase) is not "" and var typed) m_edit(unitName.Text, typed);
    }
}
