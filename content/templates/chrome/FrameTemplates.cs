using Quorel.Assets;
using Quorel.Content.Pictures;
using Quorel.Content.Templates.Start;
using Quorel.Core;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using TesselLib;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Chrome;

/// <summary>What stands around the screens: the footer with its seven buttons, the title bar, the harbour.</summary>
public sealed class FrameTemplates : ITemplates
{
    /// <summary>The height of what hangs behind the pages, enough for the tallest phones held upright.</summary>
    const float MaxHeight = 2840;

    /// <summary>The height of the sprite with the curtain's folds.</summary>
    const float FoldHeight = 64;

    static readonly StateSet s_footerSlide =
        Moves.CreateInOut("", enterDuration: 0.24f, leaveDuration: 0.16f, y: -80, parts: ["AnchorCB/Place"]);
    static readonly StateSet s_curtainSlide =
        Moves.CreateInOut("", enterDuration: 0.24f, leaveDuration: 0.16f, y: 80, parts: ["AnchorCT/Place"]);

    /// <summary>The footer comes from below and the curtain from above.</summary>
    static readonly StateSet s_frameStates = new("Frame", "On",
        [.. s_footerSlide.Clips.Zip(s_curtainSlide.Clips,
            static (footerClip, curtainClip) =>
                footerClip with { Tracks = [.. footerClip.Tracks, .. curtainClip.Tracks] })]);

    /// <summary>The button that is lit comes up a little.</summary>
    static readonly StateSet s_buttonStates = new("Rise", "On",
    [
        Clip("On", duration: 0),
        Clip("Lit", 0.12f, ChangeBy(Self, "Position.Y", At(0, -6), At(0.12f, 0, Ease.Out))),
    ]);

    /// <summary>A balloon turns over to its next text.</summary>
    static readonly StateSet s_balloonStates = new("Balloon", "On",
    [
        Clip("On", duration: 0, ChangeBy(Self, "Scale.Y", At(0, 0))),
        Loop("Loop", 4, ChangeBy(Self, "Scale.Y", At(0, -1), At(0.12f, 0), At(3.88f, 0), At(4, -1))) with
        {
            Events = [new(4, "playEvent", Number: 0)],
        },
    ]);

    /// <summary>The distance from one button of the footer to the next.</summary>
    const float ButtonDistance = 152;

    /// <summary>How much more the footer's balloons grow in upright windows than the footer itself.</summary>
    const float UprightBalloonScale = 1.1f;

    /// <summary>The size of the pictures that fill the window behind a page.</summary>
    const int BackgroundWidth = 1680, BackgroundHeight = 945;

    static void SetPaintedHeight(FillHeight fill) => fill.m_height = BackgroundHeight;

    public void Write(TemplateBook templates)
    {
        templates.Add(PageCover.Path, WritePageCover); // the old page, until the next one has loaded
        templates.Add("Prefab/UI/Footer/CommonFooter", WriteFooter);

        templates.Add("Prefab/UI/Footer/CommonTitleBar", WriteTitleBar);

        AddBackground(templates, "Prefab/3D/Mypage/Mypage_Bg");
        templates.Add("Prefab/3D/Event/Event_Vote_Bg",
            static t => AddSceneryLayers(t.Group("Ground").Add<LandingStageLift>()));
        templates.Add("Prefab/3D/Event/Event_Bg", WriteEventBackground);
        foreach (string path in (string[])["Prefab/3D/Event/Event_Petit_Bg", "Prefab/3D/Mypage/Mypage_Bg_Simple"])
            templates.Add(path,
                t => t.Group("Full").Add<FillHeight>(SetPaintedHeight)
                    .Picture("Picture", BackgroundWidth, BackgroundHeight));
        templates.Add("Prefab/3D/Mypage/Prep_Bg", WritePreparationBackground);

        templates.Add("Prefab/3D/Mypage/Mypage_Drapes", WriteDrapes);

        string[] fallingSprites = ["Tap_Petal", "Drag_Spark", "Tap_Strip", "Drag_Dot"];
        for (int troupeIndex = 0; troupeIndex < fallingSprites.Length; troupeIndex++)
        {
            string fallingSprite = fallingSprites[troupeIndex];
            templates.Add($"Prefab/Effect/Mypage/Eff_Mypage_Bg0{troupeIndex + 1}",
                t => WriteTroupeEffect(t, fallingSprite));
        }
    }

    /// <summary>Writes what shows a picture of the old page until the next one has loaded.</summary>
    static void WritePageCover(TemplateMaker t)
    {
        t.Add<PageCover>();
        // This camera draws the picture of the old page, which slides off over the new one, but behind the footer.
        t.Group("CoverCamera")
            .Add<Camera>(static camera =>
            {
                camera.Layers = 1u << PageCover.Layer; // only the picture of the old page
                camera.Depth = ApplicationTemplate.DepthOf(App.UI.Footer) - 1;
            }).Object.Position = new(0, 0, -1);
        var oldPage = t.Group("OldPage").Add<Panel>();
        oldPage.Sprite("Edge2", "White", 0, 0, w: 100, h: 100, Paint.Ink.WithAlpha(0.25f));
        oldPage.Sprite("Edge1", "White", 0, 0, w: 100, h: 100, Paint.Paper).BringForward();
        oldPage.Picture("Page", w: 100, h: 100).BringForward(2);
        // The picture of the old page's header lies behind all dialogs.
        t.ClippedGroup("Frame", w: 100, h: 100).Set<Panel>(static panel => panel.Depth = -1000)
            .Picture("HeaderPicture", w: 100, h: 100);
    }

    static void WriteFooter(TemplateMaker t)
    {
        t.Add<CommonFooterManager>();
        var frame = t.Group("AnimeMain").Animate(s_frameStates);
        // The curtain belongs to all headers, and hangs still while the headers before it change.
        frame.Edge(UIAnchor.Side.Top).GrowUpright(PageFrame.TopScale).Sprite("Valance", "Valance", 0, -34, w: 4096)
            .Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled);
        var footerBar = frame.Edge(UIAnchor.Side.Bottom);
        footerBar.GrowUpright(PageFrame.BottomScale).Sprite("Board", "Footer_Board", 0, 40, w: 2560)
            .Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled);
        foreach (var buttonType in Enum.GetValues<CommonFooterManager.ButtonType>())
        {
            var place = footerBar.Group($"Button{(int)buttonType}", ((int)buttonType - 4) * ButtonDistance)
                .Animate(s_buttonStates);
            var button = place.GrowUpright(PageFrame.BottomScale).Group("Face");
            button.Sprite("Sprite", $"BtnFt0{(int)buttonType}_0").Set<Sprite>(sprite => sprite.Pivot = Pivot.Bottom);
            button.Label("LabelName", buttonType.ToString(),
                    Letters.BodyBold.WithColour(Paint.Paper) with { Size = 18 }, 0, 16)
                .UprightScale(0.98f).BringForward(2).Says(Enum.Parse<FixedStringAppStringCmn.ID>($"Ft_{buttonType}"));
            // Unlike the faces, which overlap there, the touch areas only grow upwards in upright windows.
            place.Group("Col")
                .Add<Widget>(static col => (col.Width, col.Height, col.Pivot) = (ButtonDistance, 88, Pivot.Bottom))
                .UprightSize(w: 0, h: 88 * PageFrame.BottomScale).AddTouchArea()
                .Add<PressMotion>(press => press.Face = button.Object);
            var badgePosition = CommonFooterManager.MarkPlace;
            var badge = buttonType == CommonFooterManager.ButtonType.Arbeit
                ? button.CountBadge("Pop", count: 0, x: badgePosition.X, y: badgePosition.Y)
                : button.Badge("Pop", BadgeOf.Dot, badgePosition.X, badgePosition.Y);
            badge.BringForward(8);
            if (buttonType == CommonFooterManager.ButtonType.Arbeit) badge.Object.FindChild("Num")!.Name = "LabelNum";
            if (buttonType is CommonFooterManager.ButtonType.Mypage or CommonFooterManager.ButtonType.Story) continue;
            // At this height no letter touches the balloon's frame, even in the smallest upright windows.
            var balloon = button.GrowUpright(UprightBalloonScale, x: 0, y: 0.8f)
                .Sprite("PopInfo", "Ft_Pop", 0, 0, w: 130, h: 24).BringForward(6).Animate(s_balloonStates);
            balloon.Label("LabelInfo", "", Letters.NoteBold.WithColour(Paint.PaperWhite) with { Size = 15 }, 0, 1);
        }
        t.Set<CommonFooterManager>(footer => footer.m_buttons = [.. Enum.GetValues<CommonFooterManager.ButtonType>()
            .Select(type =>
            {
                var place = footerBar.Object.FindChild($"Button{(int)type}")!;
                var buttonFace = place.FindChild("Grown/Face")!;
                var riseAnimator = place.Get<Animator>()!;
                return new CommonFooterManager.Button
                {
                    buttonType = type, rise = riseAnimator, col = place.FindFirst<TouchArea>("Col")!,
                    sprite = buttonFace.FindFirst<Sprite>("Sprite")!,
                    labelName = buttonFace.FindFirst<Label>("LabelName")!, pop = buttonFace.FindChild("Pop"),
                    labelNum = buttonFace.FindFirst<Label>("LabelNum"), popInfo = buttonFace.FindChild("Grown/PopInfo"),
                    labelInfo = buttonFace.FindFirst<Label>("LabelInfo"),
                };
            })]);
    }

    static void WriteTitleBar(TemplateMaker t)
    {
        t.Add<CommonTitleBarManager>().BringForward(20);
        var titleBar = t.Edge(UIAnchor.Side.TopLeft).GrowUpright(PageFrame.TopScale).Group("AnimeMain")
            .Animate(Moves.FromTop).Add<TitleBarButton>().Add<TitleBarText>();
        titleBar.Sprite("Col", "Btn_Back", 40, -28).BringForward(4).AddTouchArea(w: 72, h: 64)
            .Add<PressMotion>(press => press.Face = press.Object);
        titleBar.Label("LabelTitle", "", Letters.Title, 84, -28, align: TextAlign.Left).BringForward(4);
        titleBar.ClippedGroup("Window", w: 300, h: 40, x: 400, y: -28)
            .Set<Panel>(static window => window.ClipSoftness = new(TitleBarText.FadeWidth, 0))
            .Label("LabelInfo", "", Letters.Secondary.WithColour(Paint.LampPale), -150, 0, align: TextAlign.Left)
            .BringForward(4);
    }

    static void WriteEventBackground(TemplateMaker t)
    {
        AddSceneryLayers(t);
        // The curtain's colour tells the season.
        var curtain = t.Group("Curtain").BringForward(10)
            .Add<WidgetColorContainerMaster>(master => master.WidgetColor =
                [Colour.Parse("37783A"), Colour.Parse("B87400"), Colour.Parse("A8402A"), Colour.Parse("2F5E93")]);
        foreach (int side in (int[])[-1, 1])
        {
            string name = side < 0 ? "Left" : "Right";
            HangFolds(curtain, name, "Season_Fold", side * 760, width: 600);
            t.Sprite($"Edge{name}", "Curtain_Edge", side * 464, 0, w: 18, MaxHeight).BringForward(12)
                .Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled);
        }
    }

    static void WritePreparationBackground(TemplateMaker t)
    {
        t.Add<PrepBg>();
        var picture = t.Group("Full").Add<FillHeight>(SetPaintedHeight)
            .Picture("PreBg", BackgroundWidth, BackgroundHeight, path: SysPath.Bg.Img.BgPath).Object.Get<Picture>()!;
        picture.Object.Add<SpriteTexture>().SetSize(BackgroundWidth, BackgroundHeight);
        picture.Object.Get<SpriteTexture>()!.Texture = picture.Texture;
        t.Object.SetLayerOfAll(AppUIManager.GetLayer(App.UI.Back));
    }

    static void WriteDrapes(TemplateMaker t)
    {
        HangFolds(t, "Folds", "Night_Fold", 0, width: 2560);
        t.Sprite("Glow", "Night_Glow", 0, 40, w: 1500, h: 900).BringForward();
        // High windows see down to the boards, where the light burns that every theatre leaves on at night.
        AddFloor(t).Sprite("Lamp", "Ghost_Lamp", 234, 430).BringForward();
    }

    static void WriteTroupeEffect(TemplateMaker t, string fallingSprite)
    {
        t.StartsParticles();
        for (int i = 0; i < 4; i++) AddFallingThings(t, $"Fall{i + 1}", fallingSprite, -540 + i * 360);
    }

    /// <summary>
    /// Adds folds as high as the highest window. They are stretched, as pieces above each other would show their seams
    /// in small windows.
    /// </summary>
    public static void HangFolds(TemplateMaker t, string name, string folds, float x, float width) =>
        t.Sprite(name, folds, x, 0, w: width).Set<Sprite>(static sprite => sprite.Kind = SpriteKind.Tiled)
            .Object.Scale = new(1, MaxHeight / FoldHeight, 1);

    /// <summary>Adds the floor below the drapes, which only upright windows show.</summary>
    public static TemplateMaker AddFloor(TemplateMaker t)
    {
        var floor = t.UprightOnly("High").Edge(UIAnchor.Side.Bottom);
        floor.Sprite("Boards", "Night_Boards", 0, 0, w: 2560)
            .Set<Sprite>(static boards => (boards.Kind, boards.Pivot) = (SpriteKind.Tiled, Pivot.Bottom));
        return floor;
    }

    /// <summary>Adds things that fall slowly, a few at a time: petals, light, leaves or snow.</summary>
    static void AddFallingThings(TemplateMaker t, string name, string sprite, float x)
    {
        var invisibleSprite = t.Sprite(name, sprite, x, 360).BringForward(20);
        var atlas = invisibleSprite.Object.Get<Sprite>()!.Atlas;
        // The sprite itself isn't drawn, only the particles that look like it.
        invisibleSprite.Object.Get<Sprite>()!.Name = "";
        invisibleSprite.Group("Air").Add<Particles>(particles =>
        {
            particles.Atlas = atlas;
            particles.Sprites = [sprite];
            particles.MaxCount = 8;
            particles.Rate = 0.6f;
            particles.Life = Between(9, 12);
            particles.Speed = Between(50, 90);
            particles.Direction = Between(235, 305);
            particles.Spin = Between(-60, 60);
            (particles.FirstTint, particles.LastTint) = (Colour.White.WithAlpha(0.9f), Colour.White.WithAlpha(0));
        });
    }

    static void AddBackground(TemplateBook templates, string path) => templates.Add(path, AddSceneryLayers);

    static void AddSceneryLayers(TemplateMaker t)
    {
        t.GrowingScenery();
        for (int i = 1; i <= 5; i++) t.Picture($"Picture{i}", SceneJobs.SheetWidth, SceneJobs.SheetHeight);
    }
}
