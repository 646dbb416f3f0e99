namespace Quorel.Ui.Chrome;

/// <summary>The background picture of a screen that prepares a lesson or a show.</summary>
public sealed class PrepBg : Component
{
    [Authored] SpriteTexture preBg = null!;

    public void SetBg(string path, Tag tagName) => preBg.Texture = AppResourceManager.Load<Texture>(path, tagName);

    /// <summary>Shows the usual picture for the program's type.</summary>
    [ForPatches] public void SetBg(int programId, Tag tagName) =>
        SetBg((Sys.ProgramType?)SysMaster.GetProgramObject(programId)?.program_type switch
        {
            Sys.ProgramType.Event => SysPath.Bg.Img.EventBgPath,
            Sys.ProgramType.Week => SysPath.Bg.Img.WeekBgPath,
            _ => SysPath.Bg.Img.BgPath,
        }, tagName);
}
