/*
 * Checks how sprites cut a cell out of a texture and which numbers they hand to their shaders. The
 * tests put components on scene objects by hand, set their properties and read the results from
 * the renderer's part or from named values of the material. A cell and its scale are read as soon
 * as the texture is set, while the scales of the mask are read after a frame of the scene. The
 * tests share one sheet of 256 by 128 pixels, and xunit gives each test a scene of its own.
 */
using System.Numerics;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Core;

/// <summary>Parts of textures that are shown as sprites, and what their shaders are told.</summary>
[Collection("scene")]
public sealed class SpriteTests : IDisposable
{
    static readonly Texture s_sheet = new(256, 128, new byte[256 * 128 * 4]);
    readonly Scene m_scene = new(new ManualClock(), new SilentPainter(), new ManualTouches());

    public void Dispose() => m_scene.Dispose();

    /// <summary>
    /// A size of 0 by 0 takes the whole sheet. At x 200 only 256 - 200 = 56 of the 100 wanted
    /// columns are left, and at y 100 only 128 - 100 = 28 of 64 rows. The scale is the sheet's size
    /// divided by what is left.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, 256, 128, 1, 1)]
    [InlineData(200, 0, 100, 50, 56, 50, 256 / 56f, 128 / 50f)]
    [InlineData(0, 100, 64, 64, 64, 28, 4, 128 / 28f)]
    public void A_cell_ends_where_its_texture_ends(
        int x, int y, int width, int height, int shownWidth, int shownHeight, float scaleX, float scaleY)
    {
        var cellObject = new SceneObject("Cell");
        var cell = cellObject.Add<SpriteTexture>();
        cell.SetCell(x, y, width, height);
        cell.Texture = s_sheet;
        Assert.Equal(shownWidth, cell.CellWidth);
        Assert.Equal(shownHeight, cell.CellHeight);
        Assert.Equal(new Vector3(scaleX, scaleY, 1), cellObject.Scale);
        Assert.Equal(new Area(x, y, shownWidth, shownHeight), cell.Renderer.Part!.Pixels);
    }

    [Fact]
    public void A_mask_counts_by_the_size_in_which_the_cell_is_shown()
    {
        var maskedPicture = new SceneObject("Mask").Add<SpriteAlphaTransition>();
        maskedPicture.Invert = true;
        maskedPicture.Cutoff = 0.5f;
        var material = maskedPicture.Renderer.Material!;
        Assert.Equal(SpriteAlphaTransition.ShaderName, material.Shader);
        Assert.Equal(1, material.Get("_Invert").X);
        Assert.Equal(0.5f, material.Get("_Cutoff").X);
        maskedPicture.Mask = new(8, 8, pixels: new byte[8 * 8 * 4]);
        maskedPicture.Texture = s_sheet;
        maskedPicture.SetSize(128, 32);
        m_scene.RunFrame();
        // The mask's scale is the sheet's size over the shown size: 256 / 128 = 2 across and 128 /
        // 32 = 4 down.
        Assert.Equal(s_sheet.Width / 128, material.Get("_MaskScaleW").X);
        Assert.Equal(s_sheet.Height / 32, material.Get("_MaskScaleH").X);
        maskedPicture.Discard();
        m_scene.RunFrame();
        Assert.Null(maskedPicture.Renderer.Material);
    }

    [Fact]
    public void A_decal_lies_where_its_paddings_place_it()
    {
        var face = new SceneObject("Face") { Position = new(10, 20, 0), Scale = new(2, 2, 1) };
        var decal = face.Add<SpriteDecal>();
        var link = new SceneObject("Link");
        decal.Atlas = new(new Texture(64, 32, new byte[64 * 32 * 4]), pixelsPerUnit: 1,
            [new("Smile", 16, 8, 32, 16, new Edges(0, 0, 4, 6))]);
        var material = face.Get<Picture>()!.Material!;
        const string usesAtlas = "_NormalAtlas";
        Assert.Equal(("Smile", 1), (decal.SpriteData!.Name, material.Get(usesAtlas).X));
        decal.Texture = s_sheet;
        decal.SpriteLink = link;
        Assert.Equal(new Vector4(16 / 64f, 8 / 32f, 32 / 64f, 16 / 32f), material.Get("_DecalCell"));
        Assert.Equal(0, material.Get(usesAtlas).X); // the decal has a texture of its own
        // 128 and 64 are half the sheet's sides, so the place counts from the middle, with y
        // upwards: x is 128 - 4 - 16 = 108 and y is -(64 - 6 - 8) = -50.
        const float cellWidth = 128, cellHeight = 64, rightPadding = 4, lowerPadding = 6;
        const float halfDecalWidth = 16, halfDecalHeight = 8;
        var decalCentre = new Vector3(
            cellWidth - rightPadding - halfDecalWidth, -(cellHeight - lowerPadding - halfDecalHeight), 0);
        Assert.Equal(new Vector4(decalCentre.X, decalCentre.Y, halfDecalWidth, halfDecalHeight),
            material.Get("_DecalPos"));
        // The link follows the face's scale and position: 10 + 108 * 2 = 226 and 20 - 50 * 2 =
        // -80.
        Assert.Equal(face.Position + decalCentre * face.Scale.X, link.Position);
    }
}
