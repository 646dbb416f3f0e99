using Quorel.Engine.Sound;

namespace Quorel.Platform;

/// <summary>Opens cue sheets from the downloaded files.</summary>
static class DownloadedSound
{
    /// <param name="sheet">"Sound001_001_007" lies in the folder "sound001".</param>
    /// <returns>A source on the object; null when the sheet was not downloaded.</returns>
    public static SoundSource? Open(SceneObject on, string sheet)
    {
        string path = AppPath.Private + $"Asset/resource/sound/{sheet[..8]}/{sheet}".ToLowerInvariant();
        if (SoundServer.Current is not { } server || !File.Exists(path + ".bank")) return null;
        if (server.Sheet(sheet) == null) server.AddSheet(sheet, path + ".bank", path + ".stream");
        var source = on.Add<SoundSource>();
        source.Sheet = sheet;
        return source;
    }
}
