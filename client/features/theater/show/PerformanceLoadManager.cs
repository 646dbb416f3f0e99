/*
 * Builds a play in the scene over many frames and hands the pieces to the PerformanceReelManager,
 * which runs them. Setting must be stepped to its end before Main, StageAll and RenderTex are
 * used. It makes the interface and the stage, then the figures under that stage, registers the
 * tables, places the remaining objects and creates the sequences last. What gets built comes from
 * the cast and the placeList in PerformanceData, so the play's files have to be on the device by
 * then.
 */
using Type = Quorel.Features.Theater.Show.PerformanceDownloadType;

namespace Quorel.Features.Theater.Show;

/// <summary>Puts a play together: its stage, its cast, its sequences and the tables that they refer to.</summary>
/// <param name="parent">The parent of the sequences.</param>
public sealed class PerformanceLoadManager(PerformanceData performance, SceneObject parent, Tag tagName)
{
    /// <summary>The number of rows of a sound table that are read in one frame.</summary>
    const int RowsPerFrame = 20;

    /// <summary>The types of objects that a sequence may move elsewhere. They come back with the next part.</summary>
    static readonly Type[] ResetType = [Type.Link_SdChr, Type.Link_Obj];

    /// <summary>The height, below the stage, at which figures wait until the play brings them on.</summary>
    const float WaitingOffsetY = -2000;

    /// <summary>
    /// Null until the first step of Setting; StageAll and RenderTex follow one step later.
    /// </summary>
    public PerformanceMain Main { get; private set; } = null!;
    public PerformanceStageAllMain StageAll { get; private set; } = null!;
    public PerformanceRenderTexMain RenderTex { get; private set; } = null!;

    static PerformanceReelManager Reels => PerformanceReelManager.Instance!;
    /// <summary>
    /// The parent of the panel root, or the panel root itself if nothing is above it.
    /// </summary>
    static SceneObject Root => AppPanelManager.GetRoot().Object.Parent ?? AppPanelManager.GetRoot().Object;

    /// <summary>Puts the play together, one step a frame.</summary>
    public IEnumerator Setting()
    {
        Main = AppUIManager.CreateInstance<PerformanceMain>(PerformanceData.PathMain, App.UI.Main, tagName);
        Main.OnAwake();
        yield return null;
        StageAll = AppUIManager.CreateInstance<PerformanceStageAllMain>(PerformanceData.PathAll, App.UI.D3D, tagName);
        RenderTex = AppUIManager.CreateInstance<PerformanceRenderTexMain>(PerformanceData.PathRenderTex,
            App.UI.RenderTex, tagName);
        yield return null;
        // The inner steps are run by hand, because the screen that steps Setting looks only at
        // MoveNext and would ignore a nested enumerator yielded to it.
        for (var steps = CreateFigures(); steps.MoveNext();) yield return null;
        // Only the first narration object is used. IsPlaced leaves its type out, so PlaceObjects
        // doesn't create it a second time.
        if (performance.Get(Type.UIPanel_Main_Narration) is [var narration, ..])
            Reels.SetNarrationObj(AppUIManager.CreateInstance(narration.resourcePath, App.UI.Main, tagName));
        foreach (var group in performance.Asset?.placeList ?? [])
        {
            // Sequences are created further down, after the objects. Other types that aren't
            // tables pass through RegisterTable without effect and cost no frame.
            if (group.type is Type.ReelSeqAll or Type.ReelSeqList) continue;
            foreach (var row in group.dataList)
                for (var steps = RegisterTable(group.type, row.resourcePath); steps.MoveNext();) yield return null;
        }
        PlaceObjects();
        yield return null;

        // A sequence looks for the objects that it moves, so the objects come first.
        if (performance.Get(Type.ReelSeqAll) is [var wholePlay, ..]) Reels.SetReelSeqAll(CreateSequence(wholePlay));
        foreach (var part in performance.Get(Type.ReelSeqList))
        {
            Reels.AddReelSeqList(CreateSequence(part));
            yield return null;
        }
    }

    Engine.Reels.ReelSequence? CreateSequence(PerformanceDownloadScriptableData row) =>
        PerformanceReelManager.GetReelSequence(
            AppUIManager.CreateInstance(row.resourcePath, parent, tagName), parent: null);

    /// <summary>
    /// Creates one figure a frame under the stage, so StageAll must exist. The templates count from
    /// 1: Unit[0] gets SdChr01.
    /// </summary>
    IEnumerator CreateFigures()
    {
        var figures = new List<SceneObject?>();
        for (int i = 0; i < performance.Unit.Count; i++)
        {
            var figure = AppUIManager.CreateInstance(PerformanceData.GetPathSdChr(i + 1),
                StageAll.linkSdChrObj, tagName);
            // Added to the template's own height: a figure authored at y = 150 waits at -1850.
            figure.Position += new Vector3(0, WaitingOffsetY, 0);
            // If the picture can't be loaded, the figure keeps its template's texture.
            if (AppResourceManager.Load<Texture>(performance.Unit[i].Picture, tagName) is { } texture)
                figure.Get<CharactorSdScript>()?.SetTexture(texture);
            figures.Add(figure);
            yield return null;
        }
        // The list has the order of Unit, which GetCharaIds shares, so a figure and its actor have
        // the same index.
        Reels.SetSdChrObject(figures);
        Reels.GetOrAddStageView();
    }

    /// <summary>
    /// Registers a table and returns the steps that are still to run. Sound and voice tables are
    /// read over several frames; the others are handed over at once, which leaves an empty
    /// enumerator.
    /// </summary>
    IEnumerator RegisterTable(Type tableType, string path)
    {
        switch (tableType)
        {
            case Type.ReelSoundFile:
                return Reels.AddSoundData(path, new PerformanceReelCueSound(), RowsPerFrame, tagName);
            case Type.ReelVoiceFile:
                return Reels.AddVoiceData(performance.GetCharaIds(), path,
                    new PerformanceReelCueVoice(), RowsPerFrame, tagName);
            case Type.ReelMessageInfoFile: Reels.AddMessageInfoData(path, tagName); break;
            case Type.ReelMessageDataFile: Reels.AddMessageData(path, tagName); break;
            case Type.ReelEmoIconFile: Reels.AddEmoIconData(path, tagName); break;
            case Type.ReelNarrationFile: Reels.AddNarrationData(path, tagName); break;
            case Type.ReelSongWordsFile: Reels.AddSongWordsData(path, tagName); break;
            case Type.ReelShowLabelInfoFile: Reels.AddShowLabelInfoData(path, tagName); break;
            case Type.ReelShowLabelDataFile: Reels.AddShowLabelData(path, tagName); break;
        }
        return Array.Empty<object>().GetEnumerator();
    }

    void PlaceObjects()
    {
        var childrenByParent = new Dictionary<SceneObject, List<SceneObject>?>();
        foreach (var group in performance.Asset?.placeList ?? [])
        {
            if (!IsPlaced(group.type)) continue;
            var defaultParent = ParentOf(group.type);
            foreach (var row in group.dataList)
            {
                // A parentPath that isn't found leads to the scene's root, not to the type's usual
                // parent.
                var rowParent = row.parentPath.Length > 0 ? Scene.Current.Find(row.parentPath) : defaultParent;
                var placedObject =
                    AppUIManager.CreateInstance(row.resourcePath, rowParent ?? Scene.Current.Root, tagName);
                if (row.objectName.Length > 0) placedObject.Name = row.objectName;
                if (defaultParent == null || !MayBeMoved(group.type)) continue;
                // Movable objects are recorded under their type's usual parent, even if their row
                // names another one.
                if (!childrenByParent.TryGetValue(defaultParent, out var children))
                    childrenByParent[defaultParent] = children = [];
                children!.Add(placedObject);
            }
        }
        Reels.SetParentObjs(childrenByParent);
    }

    /// <summary>Whether a sequence may move such objects elsewhere.</summary>
    static bool MayBeMoved(Type type) => ResetType.Contains(type);

    /// <summary>
    /// Besides tables, sequences and sounds, this leaves out LoadOnly, UIRoot_RenderTex and
    /// UIPanel_RenderTex_ShowSpotLight, for which no object is created here.
    /// </summary>
    static bool IsPlaced(Type type) =>
        MayBeMoved(type) || type is Type.None or Type.App or Type.All_CtrlScale
            or Type.UIPanel_Main or Type.UIPanel_RenderTex or Type.UIPanel_3D;

    /// <summary>
    /// Reads StageAll and RenderTex, so Setting must have created them. For None the result is
    /// null, and PlaceObjects then falls back on the scene's root.
    /// </summary>
    SceneObject? ParentOf(Type type) => type switch
    {
        Type.App => Root,
        Type.UIPanel_Main => AppUIManager.GetPanel(App.UI.Main).Object,
        Type.UIPanel_RenderTex => RenderTex.panelRenderTexObj,
        Type.UIPanel_3D => AppUIManager.GetPanel(App.UI.D3D).Object,
        Type.All_CtrlScale => StageAll.ctrlScaleObj,
        Type.Link_SdChr => StageAll.linkSdChrObj,
        Type.Link_Obj => StageAll.linkObj,
        _ => null,
    };
}
