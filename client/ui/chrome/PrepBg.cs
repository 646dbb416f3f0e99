namespace Quorel.Ui.Chrome;

/// <summary>The picture behind a preparation.</summary>
public sealed class PrepBg : Component
{
    [Authored] SpriteTexture preBg = null!;

    public void SetBg(string path, Tag tagName) => preBg.Texture = AppResourceManager.Load<Texture>(path, tagName);

    /// <summary>The usual picture for this kind of program.</summary>
    public void SetBg(int programId, Tag tagName) =>
        SetBg((Sys.ProgramType?)SysMaster.GetProgramObject(programId)?.program_type switch
        {
            Sys.ProgramType.Event => SysPath.Bg.Img.EventBgPath,
            Sys.ProgramType.Week => SysPath.Bg.Img.WeekBgPath,
            _ => SysPath.Bg.Img.BgPath,
        }, tagName);
}
