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

        /// <summary>
        /// Whether the container's signature was replaced, so that other programs can't open the file. The game puts
        /// the signature back.
        /// </summary>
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
        // Each container is pending while its dependencies are followed, and checked afterwards.
        bool[] isPending = new bool[assets.Length], isChecked = new bool[assets.Length];
        for (uint assetIndex = 0; assetIndex < assets.Length; assetIndex++)
            if (FindCycleFrom(assetIndex) is { } cyclicAsset) return cyclicAsset;
        return null;

        Asset? FindCycleFrom(uint index)
        {
            if (isChecked[index]) return null;
            if (isPending[index]) return assets[index];
            isPending[index] = true;
            foreach (uint dependency in assets[index].dependencies)
                if (FindCycleFrom(dependency) is { } cyclicAsset) return cyclicAsset;
            isChecked[index] = true;
            return null;
        }
    }

    /// <summary>Returns a deep copy, which outlives the container that the source came from.</summary>
    [ForPatches] public static AppManifestData Copy(AppManifestData source) => new()
    {
        version = source.version,
        dirs = [.. source.dirs],
        binarys = [.. source.binarys.Select(file => file.Copy())],
        assets = [.. source.assets.Select(asset => asset.Copy())],
    };
}
