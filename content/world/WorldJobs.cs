using Comm.Core.Api;
using Quorel.Content.Tool;
using Quorel.Messages;
using Quorel.Rules.World;
using InfoBasic = Comm.Core.Api.Info.Basic.Response.Main;

namespace Quorel.Content.World;

/// <summary>
/// Packs the written world: once as the client downloads it, once with everything that only the server knows.
/// </summary>
public static class WorldJobs
{
    /// <summary>
    /// The versions of the assemblies with the records. The records decide what is in the files, which are made anew
    /// with every change.
    /// </summary>
    static readonly string s_version = string.Join(' ',
        new[] { typeof(WorldData), typeof(Wire) }.Select(type => type.Module.ModuleVersionId));

    public static IEnumerable<Job> All(string contentFolder)
    {
        var files = WorldSource.FindFiles(contentFolder);
        return
        [
            new("resource/string/infobasic.bin", files, s_version,
                path => File.WriteAllBytes(path,
                    Wire.Pack(new Root<InfoBasic>
                    {
                        status_code = 200, reason_phrase = "OK", body = new() { master = Read(contentFolder).Master }
                    }))),
            new("server/world.bin", files, s_version,
                path => File.WriteAllBytes(path, Wire.Pack(Read(contentFolder).Data))),
        ];
    }

    static WorldSource Read(string contentFolder)
    {
        var world = new WorldSource(contentFolder);
        return world.Faults.Count == 0 ? world : throw new InvalidDataException(string.Join('\n', world.Faults));
    }
}
