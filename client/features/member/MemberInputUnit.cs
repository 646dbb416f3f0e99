namespace Quorel.Features.Member;

/// <summary>A cast's name, which a tap lets the player change.</summary>
public sealed class MemberInputUnit : Component
{
    public const string Path = "Prefab/UI/Member/DialogContS_InputUnit";

    [Authored] Label unitName = null!;
    [Authored] TouchArea inputBase = null!;

    /// <param name="edit">Told the present name when the player wants to change it.</param>
    public void OnStart(Action<string> edit) => AppClickSoundEventClick.Get(inputBase.Object).Click += _ => edit(unitName.Text);
    public void OnSet(string name) => unitName.Text = name;
}
