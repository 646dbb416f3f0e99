/*
 * Packs small text jobs into a temporary folder and reads the resulting manifest back, or writes
 * containers in memory and opens them again. Pack fails the test on any fault of the packer. It
 * may be called several times in one test, and those runs share the folder, which is how the
 * version test sees what a later run makes of an earlier one.
 */
using Quorel.Assets;
using Quorel.Content.Tool;
using Quorel.Engine.Assets;

namespace Quorel.Tests.Content;

public sealed class ContainerTests : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("containers").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    static Job CreateTextJob(string path, string text) => new(path, [], text, file => File.WriteAllText(file, text));

    AppManifestData Pack(params Job[] jobs)
    {
        Assert.Empty(new ContentPacker(m_folder).Run(() => jobs).Faults);
        return (AppManifestData)AssetContainer.Open(Path.Combine(m_folder, "manifest"))!
            .Read(typeof(AppManifestData), new())!;
    }

    [Fact]
    public void Assets_come_in_containers_that_the_manifest_lists_with_what_they_need()
    {
        var manifest = Pack(CreateTextJob("DataAsset/Test/Numbers.asset", "[1,2]"),
            CreateTextJob("Prefab/A.prefab", """{"name":"A","x":["DataAsset/Test/Numbers.asset","Img/none.png"]}"""),
            CreateTextJob("resource/string/plain.bin", "plain"), CreateTextJob("server/secret", "odds"));

        // Folder names are in lower case, without the leading resource, and the server job leaves
        // no trace in the manifest.
        Assert.Equal(["dataasset/test", "prefab", "string"], manifest.dirs);
        var plainFile = Assert.Single(manifest.binarys);
        var assetWithNumbers = manifest.assets[0];
        var assetOfTemplate = manifest.assets[1];
        Assert.Equal("plain.bin", plainFile.name);
        Assert.Equal("string", manifest.dirs[(int)plainFile.dirId]);
        Assert.Equal(5u, plainFile.size);
        Assert.Equal(Fnv.Hash64("plain"u8), plainFile.checksum);
        Assert.True(assetWithNumbers.isProtect);
        // Dependencies are indexes into manifest.assets, so 0 means the numbers. Img/none.png was
        // not packed and is left out.
        Assert.Equal([0u], assetOfTemplate.dependencies);

        var library = new AssetLibrary();
        var file = File.ReadAllBytes(Path.Combine(m_folder, "resource/dataasset/test/numbers.asset"));
        // A protected file doesn't begin with the signature, so Open returns null until the
        // signature is copied over its first bytes.
        Assert.Null(AssetContainer.Open(file));
        AssetContainer.Signature.CopyTo(file);
        library.Put(AssetContainer.Open(file)!);
        Assert.Equal([1, 2], library.Get<int[]>("DataAsset/Test/Numbers")!);
    }

    [Fact]
    public void The_version_grows_only_with_a_change()
    {
        var firstJob = CreateTextJob("resource/x/a", "1");
        uint firstVersion = Pack(firstJob).version;
        Assert.Equal(firstVersion, Pack(firstJob).version);
        // A lost output is made again, but with the same content, so the version must not move.
        File.Delete(Path.Combine(m_folder, "resource/x/a"));
        Assert.Equal(firstVersion, Pack(firstJob).version);

        var largerManifest = Pack(firstJob, CreateTextJob("resource/x/b", "2"));
        Assert.True(largerManifest.version > firstVersion);
        // The new file raises the version of the manifest, while the entry of the unchanged one
        // keeps its older number.
        Assert.True(largerManifest.binarys[0].version <= firstVersion);
        Assert.Single(Pack(firstJob).binarys);
    }

    [Fact]
    public void A_picture_may_be_read_when_it_is_first_drawn()
    {
        byte[] dotPicture = Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAYAAAD0In+KAAAADklEQVR4nGP4z8DwH4QBEfcD/ePF9e8AAAAASUVORK5CYII=");
        var container = AssetContainer.Open(AssetContainer.Write("Img/dot.png", AssetKind.Picture, [], dotPicture))!;
        // Must be set before Read. The pixels are then there on request, 2 * 1 * 4 = 8 bytes,
        // until MarkUploaded lets them go.
        container.ReadsPictureLazily = true;
        var picture = (Quorel.Engine.Drawing.Texture)container.Read(typeof(Quorel.Engine.Drawing.Texture), new())!;
        Assert.Equal((2, 1), (picture.Width, picture.Height));
        Assert.Equal([255, 0, 0, 255, 255, 0, 0, 255], picture.Pixels!);
        picture.MarkUploaded();
        Assert.Null(picture.Pixels);
    }

    [Fact]
    public void A_broken_container_opens_nothing()
    {
        var wholeContainer = AssetContainer.Write("Img/a.png", AssetKind.Picture, [], "no picture"u8);
        Assert.Null(AssetContainer.Open(Path.Combine(m_folder, "none")));
        Assert.Null(AssetContainer.Open(wholeContainer.AsMemory(0, 12)));
        // The container itself is whole and opens; only its content can't be read as a picture,
        // which gives null and no exception.
        Assert.Null(AssetContainer.Open(wholeContainer)!.Read(typeof(Quorel.Engine.Drawing.Texture), new()));
        // Without input the hash is its start value. The single letter pins the order of the
        // steps: multiply first, then XOR the byte.
        const ulong hashOfNothing = 0xcbf29ce484222325, hashOfA = 0xaf63bd4c8601b7be;
        Assert.Equal(hashOfNothing, Fnv.Hash64([]));
        Assert.Equal(hashOfA, Fnv.Hash64("a"u8));
    }
}
