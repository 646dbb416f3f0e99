namespace Quorel.Assets;

/// <summary>Every file that the content server offers: plain ones and containers.</summary>
public sealed class AppManifestData
{
    public class File
    {
        /// <summary>The file's name in lower case, relative to the directory.</summary>
        public string name = "";

        /// <summary>The position of the file's directory in <see cref="dirs"/>.</summary>
        public ushort dirId;
    }

    public class Info : File
    {
        /// <summary>The FNV-1 64 checksum of the file as it is served.</summary>
        public ulong checksum;
        public uint size;

        /// <summary>The resource version in which the file last changed, which is part of its address.</summary>
        public uint version;

        /// <summary>The signature without which a file with code doesn't run. Null for all other files.</summary>
        public byte[]? signature;

        /// <summary>Whether a copy of the file is delivered with the program.</summary>
        public bool localStreaming;

        public Info Copy() => (Info)MemberwiseClone();
    }

    public sealed class Asset : Info
    {
        /// <summary>Positions in <see cref="assets"/> of the containers that are opened before this one.</summary>
        public uint[] dependencies = [];

        /// <summary>Whether the file begins with another mark than a container's signature.</summary>
        public bool isProtect;

        public new Asset Copy()
        {
            var copy = (Asset)MemberwiseClone();
            copy.dependencies = [.. dependencies];
            return copy;
        }
    }

    public uint version;

    /// <summary>The files' directories in lower case, without "/" at the end.</summary>
    public string[] dirs = [];
    public Info[] binarys = [];
    public Asset[] assets = [];

    /// <summary>
    /// Returns a container that can't be opened because its dependencies lead back to itself, or null when there is
    /// none.
    /// </summary>
    public Asset? FindCyclicAsset()
    {
        // The state of each container: 1 while its own dependencies are followed, 2 afterwards.
        var state = new byte[assets.Length];
        for (uint place = 0; place < assets.Length; place++) if (FindCycleFrom(place) is { } found) return found;
        return null;

        Asset? FindCycleFrom(uint place)
        {
            if (state[place] != 0) return state[place] == 1 ? assets[place] : null;
            state[place] = 1;
            foreach (uint other in assets[place].dependencies) if (FindCycleFrom(other) is { } found) return found;
            state[place] = 2;
            return null;
        }
    }

    /// <summary>Returns a deep copy, which outlives the container that the source came from.</summary>
    public static AppManifestData Copy(AppManifestData source) => new()
    {
        version = source.version,
        dirs = [.. source.dirs],
        binarys = [.. source.binarys.Select(one => one.Copy())],
        assets = [.. source.assets.Select(one => one.Copy())],
    };
}
