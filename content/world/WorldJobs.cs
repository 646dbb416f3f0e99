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

    public static IEnumerable<Job> All(string content)
    {
        var files = WorldSource.Files(content);
        return
        [
            new("resource/string/infobasic.bin", files, s_version,
                path => File.WriteAllBytes(path,
                    Wire.Pack(new Root<InfoBasic>
                    {
                        status_code = 200, reason_phrase = "OK", body = new() { master = Read(content).Master }
                    }))),
            new("server/world.bin", files, s_version, path => File.WriteAllBytes(path, Wire.Pack(Read(content).Data))),
        ];
    }

    static WorldSource Read(string content)
    {
        var world = new WorldSource(content);
        return world.Faults.Count == 0 ? world : throw new InvalidDataException(string.Join('\n', world.Faults));
    }
}
