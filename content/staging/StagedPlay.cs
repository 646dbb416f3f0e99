/*
 * Runs one sequence on its stage under a clock that moves only by hand. The constructor puts
 * templates, pictures and tables into a scene of its own, copies the stage, hangs a figure on it
 * for each role and adds the sequence last. From then on time passes only through Step or
 * PlayUntil, and only PlayUntil turns on drawing, for a single frame. Time runs forward, so
 * callers must ask for seconds in rising order. The templates of stages and figures are shared by
 * all plays, while the scene, clock and bitmap belong to one play until Dispose.
 */
using Quorel.Content.Templates;
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Engine.Assets;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Reels;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Tables;
using SkiaSharp;

namespace Quorel.Content.Staging;

/// <summary>A sequence on its stage, without the rest of the game.</summary>
public sealed class StagedPlay : IDisposable
{
    sealed class Manager : BaseReelManager<Manager>;

    /// <summary>
    /// The template that all figures copy; they differ only in name, place and texture. The filter
    /// in MakeSharedTemplates compares against it too.
    /// </summary>
    const string FigurePath = "Prefab/3D/ShowMain/SdChr/SdChr01";

    /// <summary>The templates of stages and figures, made once for all plays of a run.</summary>
    static readonly Lazy<(TemplateAssets Assets, IReadOnlyList<WrittenTemplate> Templates)> s_sharedTemplates =
        new(MakeSharedTemplates);

    /// <summary>The characters that fill in for rivals and for actors where no cast is given.</summary>
    static readonly int[] s_rivalStandIns = [75, 71, 72, 73, 74, 76], s_actorStandIns = [13, 11, 14, 15, 7, 19];

    /// <summary>
    /// Runs when the first play is constructed. The Lazy also keeps an exception, so if this fails,
    /// later plays in the same process fail with the same error.
    /// </summary>
    static (TemplateAssets Assets, IReadOnlyList<WrittenTemplate> Templates) MakeSharedTemplates()
    {
        var assets = new TemplateAssets(ProjectFolder.Content,
            Pictures.PictureJobs.All(ProjectFolder.Content).SelectMany(static job => job.Outputs));
        // Making templates is limited to these paths. Whatever the constructor copies must pass
        // this filter or be put separately, as the sequence is.
        return (assets,
            TemplateBook.CreateComplete()
                .Make(assets,
                    static path => path == FigurePath || path.StartsWith(StageTemplates.Folder)
                        || path.Contains("ShowMain/EmoIcon") || path.StartsWith("Prefab/UI/ShowMain/ShowMain_")));
    }

    /// <summary>Draws only the frames that are looked at.</summary>
    sealed class SelectivePainter(IPainter painter) : IPainter
    {
        /// <summary>
        /// False from the start, so the frame that the constructor runs is not drawn, nor are those
        /// of a plain Step.
        /// </summary>
        public bool IsDrawing { get; set; }
        /// <summary>
        /// Passed on even while nothing is drawn, so that skipped frames see the same window size
        /// as drawn ones.
        /// </summary>
        public System.Numerics.Vector2 Size => painter.Size;
        public int DrawCalls => 0;
        public void Begin(Colour ground) { if (IsDrawing) painter.Begin(ground); }
        public void End() { if (IsDrawing) painter.End(); }

        public void SetView(Texture? target, Area pixels, bool clearsTarget)
        {
            if (IsDrawing) painter.SetView(target, pixels, clearsTarget);
        }

        public void Draw(Geometry geometry, in System.Numerics.Matrix4x4 drawingMatrix, Clip? clip = null)
        {
            if (IsDrawing) painter.Draw(geometry, drawingMatrix, clip);
        }
    }

    readonly ManualClock m_clock = new();
    readonly SelectivePainter m_painter;
    readonly Scene m_scene;
    readonly SKBitmap m_bitmap;

    /// <param name="packed">The folder of packed content, for pictures.</param>
    /// <param name="cast">The characters for the roles, in their order: a number, or "19_002" for the second dress.
    /// Where some are missing, others fill in.</param>
    /// <param name="visibilityPainter">Takes the frames to tell what is hidden in them. If null, pictures are
    /// drawn.</param>
    public StagedPlay(SceneVocabulary vocabulary, string packed, StagedSequence sequence, string[] cast,
        (int Width, int Height) size, VisibilityPainter? visibilityPainter = null)
    {
        // Only the preview painter receives this bitmap. With a visibility painter the frames go
        // there instead, and nothing is painted here.
        m_bitmap = Pictures.Drawing.CreateBitmap(size.Width, size.Height);
        m_painter = new(visibilityPainter ?? (IPainter)new PreviewPainter(m_bitmap));
        m_scene = new(m_clock, m_painter, new ManualTouches());
        m_scene.Assets.PutAll(Path.Combine(packed, "package", "resources", "atlas"));
        m_scene.Assets.Put(MoveBook.Path, vocabulary.Moves);
        var scene = sequence.Scene;
        var texts = new SceneTexts(scene);
        var sounds = new SceneSounds(vocabulary, scene);
        string stagePath = StageTemplates.PathOf(scene);
        // Stages of other scenes are left out. As Put throws on faults, a faulty stage stops only
        // the plays that use it.
        foreach (var template in s_sharedTemplates.Value.Templates.Where(one => one.Path == stagePath
            || !one.Path.StartsWith(StageTemplates.Folder)))
            Put(template);
        // Made anew for each play, because it depends on the sequence and its texts and sounds;
        // only the picture assets come from the shared set.
        Put(TemplateBook.Make(sequence.Path, t => SequenceTemplates.Write(t, vocabulary, sequence, texts, sounds),
            s_sharedTemplates.Value.Assets));

        var root = new SceneObject("UIRoot");
        root.Add<UiRoot>();
        new SceneObject("Camera") { Position = new(0, 0, -1) }.Add<Camera>();
        // The results are ignored here, so a layer without a packed container doesn't stop the
        // play.
        foreach (string picture in scene.HasScenery
            ? Depth.Layers.Select(layer => StageTemplates.LayerPathOf(scene, layer))
            : [])
            LoadIntoScene(packed, picture);
        foreach (string thing in scene.Things.Keys) LoadIntoScene(packed, StageTemplates.PicturePathOf(scene, thing));
        var stage = Stage = Copy(stagePath, root);

        var cutsceneManager = new SceneObject("Manager", root).Add<Manager>();
        var figures = new List<SceneObject?>();
        // Roles that are things are skipped, since the stage template already holds their props.
        // The order of this list matters: it decides who gets which member of the cast, and the
        // manager receives the figures in it.
        foreach (var animatedRole in sequence.AnimatedRoles.Where(movedRole => scene.Roles.Contains(movedRole.Role)))
        {
            int roleIndex = figures.Count;
            // Splits the path at its last slash: for "Left/Actor" the figure hangs on "Left" and
            // is named "Actor". Without a slash it hangs on the view, and the whole path is its
            // name, as LastIndexOf gives -1 and the name starts at 0. The stage must already have
            // the parent, which StageTemplates makes from the same path.
            var link = animatedRole.OwnerPath.Contains('/')
                ? stage.FindByPath(animatedRole.OwnerPath[..animatedRole.OwnerPath.LastIndexOf('/')])!
                : stage.FindChild(SequenceTemplates.ViewName)!;
            var figure = Copy(FigurePath, link);
            figure.Name = animatedRole.OwnerPath[(animatedRole.OwnerPath.LastIndexOf('/') + 1)..];
            string costumeName = roleIndex < cast.Length
                ? cast[roleIndex]
                : $"{ChooseStandIn(animatedRole.Role, roleIndex)}";
            // The dress is added before padding, as the seven characters include it: "4" becomes
            // "4_001" and then "004_001", and "19_002" becomes "019_002".
            if (!costumeName.Contains('_')) costumeName += "_001";
            // Without a packed picture the figure keeps the texture of its template.
            if (LoadIntoScene(packed, $"Img/SdChr/SdChr_{costumeName.PadLeft(7, '0')}.png") is { } texture)
                figure.Get<CharactorSdScript>()!.SetTexture(texture);
            figures.Add(figure);
        }
        cutsceneManager.SetSdChrObject(figures);
        if (scene.Kind.PlaysPartsInOrder) cutsceneManager.GetOrAddStageView().SetStage(stage);
        var balloonLayer = new SceneObject("Words", root);
        balloonLayer.Add(new Panel { Depth = 10 });
        cutsceneManager.SetLinkBalloon(balloonLayer);
        string tables = Path.Combine(vocabulary.Folder, "staging", "plays", "tables");
        cutsceneManager.AddMessageInfoData(new ReelMessageInfoAsset
        {
            dataList = [.. TableFile.Read(Path.Combine(tables, "MessageInfo_001.tsv"))
                .Select(static row => new ReelMessageInfoScriptableData
                {
                    messageType = row["messageType"], filePath = row["filePath"]
                })]
        });
        cutsceneManager.AddEmoIconData(new ReelEmoIconAsset
        {
            dataList = [.. TableFile.Read(Path.Combine(tables, "EmoIcon_001.tsv"))
                .Select(static row => new ReelEmoIconScriptableData
                {
                    iconType = row["iconType"], filePath = row["filePath"]
                })]
        });
        // Ids are places in the list counted from 1, so the order of the texts must match the
        // numbers written into the sequence. Labels, song words and narrations follow the same
        // rule.
        cutsceneManager.AddMessageData(new ReelMessageDataAsset
        {
            dataList = [.. texts.Messages.Select(static (text, i) => new ReelMessageDataScriptableData
            {
                messageId = i + 1, message = SceneTexts.BreakLines(text)
            })]
        });
        // Messages of duels come last: of several with one number the first counts, which is the scene's own.
        cutsceneManager.AddMessageData(new ReelMessageDataAsset
        {
            dataList = [.. TableFile.Read(Path.Combine(vocabulary.Folder, "staging", "duel", "InGameMessage.tsv"))
                .Select(static row => new ReelMessageDataScriptableData
                {
                    messageId = int.Parse(row["messageId"]), message = SceneTexts.BreakLines(row["message"])
                })]
        });
        cutsceneManager.AddShowLabelInfoData(new ReelShowLabelInfoAsset
        {
            labelList = [.. TableFile.Read(Path.Combine(tables, "ShowLabelInfo_001.tsv"))
                .Select(static row => new ReelShowLabelInfoLabel
                {
                    id = int.Parse(row["id"]), filePath = row["filePath"], fontSize = int.Parse(row["fontSize"]),
                    width = int.Parse(row["width"]), height = int.Parse(row["height"])
                })]
        });
        cutsceneManager.AddShowLabelData(new ReelShowLabelDataAsset
        {
            dataList = [.. texts.Labels.Select(static (text, i) => new ReelShowLabelData { id = i + 1, text = text })]
        });
        if (scene.Kind.IsTheatrePlay)
            cutsceneManager.AddSongWordsData(new ReelSongWordsAsset
            {
                dataList = [.. new SceneSongs(vocabulary, scene).Words
                    .Select(static (text, i) => new ReelSongWordsScriptableData { wordsId = i + 1, words = text })]
            });
        cutsceneManager.SetNarrationObj(Copy("Prefab/UI/ShowMain/ShowMain_Narration", balloonLayer));
        cutsceneManager.AddNarrationData(new ReelNarrationAsset
        {
            dataList = [.. texts.Narrations.Select(static (text, i) => new ReelNarrationScriptableData
            {
                narrationId = i + 1, body = text
            })]
        });

        // Copied last, when the stage, figures and tables that it refers to are in place. The
        // frame after it runs without moving the clock.
        Sequence = Copy(sequence.Path, root).Get<ReelSequence>()!;
        m_scene.RunFrame();
    }

    public ReelSequence Sequence { get; }

    /// <summary>The stage with all that stands on it.</summary>
    public SceneObject Stage { get; }

    /// <summary>Plays on to a second, frame by frame, and returns a picture of it.</summary>
    public SKBitmap PictureAt(double seconds)
    {
        // The copy keeps later frames from painting over the picture. It belongs to the caller,
        // who must dispose of it.
        PlayUntil(seconds);
        return m_bitmap.Copy();
    }

    /// <summary>Plays on to a second, frame by frame, and draws it.</summary>
    internal void PlayUntil(double seconds)
    {
        // The margin of 0.001 absorbs rounding: six steps of 1/30 should reach 0.2, but a sum
        // slightly below it would otherwise cause a seventh step. The loop also ends when the
        // sequence stops playing before the second asked for. If that second has already passed,
        // no step is made and the present moment is drawn.
        Sequence.Play();
        while (Sequence.Time < seconds - 0.001 && Sequence.IsPlaying) Step();
        // A step of zero seconds draws the moment reached without moving time on.
        m_painter.IsDrawing = true;
        Step(seconds: 0);
        m_painter.IsDrawing = false;
    }

    public void Step(double seconds = 1d / StageWriter.FramesPerSecond)
    {
        // The clock moves first, so that the frame already sees the new time.
        m_clock.Step(seconds);
        m_scene.RunFrame();
    }

    void Put(WrittenTemplate template)
    {
        // A template with faults ends the construction of the play, with all its faults in the
        // message.
        if (template.Faults.Count > 0)
            throw new InvalidDataException($"{template.Path}: {string.Join('\n', template.Faults)}");
        m_scene.Assets.PutJson(template.Path + ".prefab", System.Text.Encoding.UTF8.GetBytes(template.Json));
    }

    SceneObject Copy(string path, SceneObject parent) => m_scene.Assets.Get<Template>(path).Copy(parent, layer: 0);

    Texture? LoadIntoScene(string packed, string picture)
    {
        // Container files are looked up in lower case, but the texture inside is asked for by the
        // name as given.
        if (AssetContainer.Open(Path.Combine(packed, "resource", picture.ToLowerInvariant())) is not { } container)
            return null;
        m_scene.Assets.Put(container);
        return m_scene.Assets.Get<Texture>(picture);
    }

    /// <summary>Returns the number of a person who plays a role for which nobody was named.</summary>
    static int ChooseStandIn(string role, int roleIndex)
    {
        bool isRival = role.StartsWith("Rival", StringComparison.Ordinal);
        // Starts again after the sixth: role indices 0 and 6 both give 13.
        if (!isRival) return s_actorStandIns[roleIndex % s_actorStandIns.Length];
        int rivalIndex = Math.Max(0, roleIndex - s_actorStandIns.Length);
        return s_rivalStandIns[rivalIndex % s_rivalStandIns.Length];
    }

    public void Dispose()
    {
        // The scene goes before the bitmap, because its painter may draw into it. Pictures
        // returned by PictureAt are copies and stay valid.
        m_scene.Dispose();
        m_bitmap.Dispose();
    }
}
