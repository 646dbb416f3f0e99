using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Casting;
using Part = Quorel.Features.Digest.DigestMainManager.Part;

namespace Quorel.Features.Digest;

/// <summary>
/// The view of a show: the stage with its cloths, counters and chests, the audience's row A in front of it, and the
/// boards and banners that come down at the end.
/// </summary>
public sealed class DigestMain : TappedShow
{
    const string Folder = "Prefab/UI/DigestMain/";
    public const string Path = Folder + "DigestMain", ResultPath = Folder + "DigestMain_Result",
        VotePath = Folder + "DigestMain_Result2", CampPath = Folder + "DigestMain_CampResult",
        CutinPath = Folder + "DigestMain_EvCutin", SealPicture = "Img/SdChr/SdChr_047_001.png",
        CrabPicture = "Img/SdChr/SdChr_050_001.png";
    const string FigurePath = "Prefab/3D/ShowMain/SdChr/";

    /// <summary>The names of the small figures, and of the props that they throw, by slot.</summary>
    public const string FigureNameFormat = "SdChr{0:00}", PropNameFormat = "Thing{0:00}";
    public static readonly string[] Templates =
        [Path, ResultPath, VotePath, CampPath, CutinPath, LinkSkillCutIn.Path,
            .. Enumerable.Range(1, 6).Select(static slot => FigurePath + string.Format(FigureNameFormat, slot))];

    /// <summary>The stage floats on the tide: the hours from one high tide to the next.</summary>
    const double TideHours = 12 + 25 / 60d;

    /// <summary>How far the stage rises and sinks, in units of the interface.</summary>
    const double TideHeight = 12;

    /// <summary>
    /// How high above the lower edge of its picture a prop touches the head or the nose on which it lies, as a share of
    /// the picture's height.
    /// </summary>
    const float PropTouchShare = 0.295f;

    /// <summary>Where the small figures are until their turn: far below the window.</summary>
    const float YBelowWindow = -2000;

    /// <summary>The height to which the cast is lifted to stand on the paper with the results.</summary>
    const float ResultPaperTopInUprightWindows = 610, ResultPaperTopInWideWindows = 230;

    /// <summary>
    /// The indexes of the small figures, in the order of their places in the last picture: from the middle outwards.
    /// </summary>
    static readonly int[] s_figuresFromMiddle = [0, 5, 2, 1, 4, 3];

    [Authored] Scenery m_place = null!;
    [Authored] DigestCloseUp m_closeUp = null!;
    [Authored] DigestFlyer m_flyer = null!;
    [Authored] DigestBInfo m_info = null!;
    [Authored] DigestCAllChr m_company = null!;

    /// <summary>The thrown prop in the hands of the guest actor.</summary>
    [Authored] Picture m_guestProp = null!;
    [Authored] DigestChr[] m_actor = [];
    [Authored] DigestGetScoreMain[] m_counter = [];
    [Authored] DigestTreasure[] m_chest = [];
    [Authored] RenderSpotLightMain m_spotLight = null!;
    [Authored] SceneObject[] m_link = [];

    /// <summary>The objects to which the figures of the cast are attached, one for each.</summary>
    SceneObject[] FigurePlaces => m_link;
    [Authored] Label m_catchCopy = null!;

    /// <summary>
    /// The audience's row A and the valance are in front of the stage, and dark while the stage is lit.
    /// </summary>
    [Authored] SceneObject m_rowA = null!, m_valance = null!;

    /// <summary>
    /// What row A of the audience has caught at the end, one object for each way in which a throw can end; and the
    /// scenery behind the cast.
    /// </summary>
    [Authored] SceneObject m_thingsCaughtByRowA = null!, m_scene = null!;
    [Authored, Plays("Rise")] Animator m_row = null!;
    [Authored] public Colour m_dark;
    [Authored] TouchArea m_btnSkip = null!, m_tapArea = null!;
    [Authored] DigestResultMain m_board = null!;
    [Authored] DigestResultClearMain m_successBanner = null!;
    [Authored] DigestResultFailureMain m_failureBanner = null!;

    /// <summary>The prop that the actors throw, once for each of the five; only the latest is visible.</summary>
    readonly List<(SceneObject Prop, Picture Picture)> m_thrownProps = [];
    LinkSkillCutIn? m_linkSkills;
    bool m_isPropCaught, m_hasCastMovedUp;

    CharactorSdScript? m_seal;

    /// <summary>
    /// The seal's face while it balances the thrown prop on its nose; null in shows in which the seal sleeps.
    /// </summary>
    SceneObject? m_sealCatchingFace;
    /// <summary>How far the tide lifts the scenery and the figures now.</summary>
    float m_waterLevel;

    public DigestResultMain ScoreBoard => m_board;
    public DigestResultBanner BannerOf(bool isCleared) => isCleared ? m_successBanner : m_failureBanner;

    /// <summary>Whether the player has skipped the show.</summary>
    public bool SkipFlag { get; private set; }

    /// <summary>The small figures: the five actors, then the guest, who appears only in the last picture.</summary>
    public List<SceneObject> Figures { get; } = [];

    /// <summary>Prepares the view, one step in each frame.</summary>
    public IEnumerator Init(AppSceneDigestMain scene)
    {
        var sceneData = scene.Data;
        var info = scene.Info;
        // Some details of the stage look different each time.
        foreach (var randomChild in Object.FindAll<RandomChild>()) randomChild.Choose(Random.Shared);
        m_place.Show(sceneData.Scene, AppSceneDigestMain.TagName);
        // The far part of the scenery fits only the stages. Elsewhere its bus would drive through the air in front of a
        // wall.
        m_place.Object.FindChild("Far")!.Active = sceneData.Scene.StartsWith("stage-", StringComparison.Ordinal);
        double hoursSinceEpoch = (AppUser.Date - DateTime.UnixEpoch).TotalHours;
        m_waterLevel = (float)(TideHeight * Math.Sin(hoursSinceEpoch / TideHours * Math.Tau));
        foreach (var floatingObject in FigurePlaces.Append(m_place.Object))
            floatingObject.Position = floatingObject.Position with { Y = m_waterLevel };
        var propPicture = m_guestProp.Texture = LoadPicture(sceneData.PictureOf("thing"));
        var sealProp = m_rowA.FindFirst<Picture>("Catch")!;
        sealProp.Texture = propPicture;
        // A picture with empty rows at its lower edge must lie lower, or the prop would float above the seal's nose.
        float emptyShare = propPicture == null ? 0 : (float)propPicture.EmptyRows / propPicture.Height;
        float propLiftShare = propPicture == null ? 0 : PropTouchShare - emptyShare;
        foreach (var picture in (Picture[])[sealProp, m_guestProp])
            picture.Object.Position += new Vector3(0, propLiftShare * picture.Height, 0);
        string title = SysString.GetD_Performance(info.BasicInfo.nameId) ?? "";
        var (flyerBack, flyerFront) = (sceneData.PictureOf("flyerB"), sceneData.PictureOf("flyerF"));
        m_flyer.OnAwake(LoadPicture(flyerBack), LoadPicture(flyerFront), title);
        m_info.OnAwake(title, SysString.GetD_Music(ParseNumber(sceneData.FindBasicData("music")?.mArg1)),
            SysString.GetD_MusicDetail(ParseNumber(sceneData.FindBasicData("musicDetail")?.mArg1)));
        m_company.OnAwake(scene.CardIds);
        m_catchCopy.Text = sceneData.FindBasicData("catchCopy")?.mArg1 ?? "";
        m_board.Init(scene.Result, title);
        yield return null;

        for (int i = 0; i < m_actor.Length; i++)
        {
            var role = sceneData.FindBasicData($"chr0{i + 1}");
            bool isGuest = i == m_actor.Length - 1;
            string[] roleTitle = (SysString.GetD_CastTitle(ParseNumber(role?.mArg1)) ?? "").Split('\n');
            string[] roleText = (SysString.GetD_CastText(ParseNumber(role?.mArg2)) ?? "").Split('\n');
            // The lead speaks a line; the others have a text about their role.
            bool isLead = i == 0;
            string? line = (isGuest, isLead) switch
            {
                (isGuest: true, _) => Common.Supporter.Text(),
                (_, isLead: true) => sceneData.FindBasicData("serif")?.mArg1,
                _ => GetLine(roleText, number: 0),
            };
            m_actor[i].OnAwake(scene.CardIds[i], GetLine(roleTitle, number: 1), line);
            string figureName = string.Format(FigureNameFormat, i + 1);
            var figure = AppUIManager.CreateInstance(
                FigurePath + figureName, FigurePlaces[i], AppSceneDigestMain.TagName);
            figure.Name = figureName;
            figure.Get<CharactorSdScript>()!.SetTexture(LoadPicture(SysPath.GetSdChr(scene.CardIds[i])));
            figure.Position = new(0, YBelowWindow, 0);
            Figures.Add(figure);
            if (isGuest) break; // the guest throws no prop
            var thrownProp = FigurePlaces[i].FindNamed(string.Format(PropNameFormat, i + 1))!;
            m_thrownProps.Add((thrownProp, thrownProp.FindFirst<Picture>()!));
            m_thrownProps[i].Picture.Texture = propPicture;
            yield return null;
        }
        m_closeUp.Figures = Figures;
        m_closeUp.Props = [.. m_thrownProps.Select(static thrown => thrown.Picture.Object)];
        m_closeUp.Heads = [.. Figures.Select(static figure => figure.FindFirst<Puppet>()!.Head)];
        // Not every show has the seal Pebblo in row A.
        PlaceMascot("LinkSeal", SysPath.SdChr.Prefab.Pebblo, SealPicture,
            SdMascot.SealWaits, SdMascot.SealClaps);
        m_seal = m_rowA.FindNamed("LinkSeal")?.FindFirst<CharactorSdScript>();
        m_seal?.ctrlFaceAnimator!.Play("Closed", startProgress: 0);
        m_sealCatchingFace = m_rowA.FindNamed("NoseUp");
        m_sealCatchingFace?.PutUnder(m_seal!.Object.FindFirst<Puppet>()!.Head, NewPlace.SameOffset);
        PlaceMascot("LinkZigg", SysPath.SdChr.Prefab.Zigg, CrabPicture, SdMascot.CrabWaits, SdMascot.CrabWaves);
        TintRowA(m_dark);

        m_spotLight.SetSideLights(isRightOn: false, isLeftOn: false);
        // Chests hold rewards. In each part of the show two hands hold one up at the edge of the stage.
        foreach (var chest in m_chest) chest.ChestPlaced += m_spotLight.ShowChests;
        for (int i = 0; i < m_counter.Length; i++) m_counter[i].setScoreSprite(score: 0);
        m_linkSkills = LinkSkillCutIn.Create(info, scene.CardIds, AppSceneDigestMain.TagName);
        AppClickSoundEventClick.Get(m_btnSkip.Object).Click += _ => SkipFlag = true;
        TouchEvents.Of(m_tapArea).Click = _ => Tap();

        void PlaceMascot(string placeName, string path, string picture, string waitMove, string tapMove)
        {
            if (m_rowA.FindNamed(placeName) is not { } place) return;
            var mascot = new SdMascot(path, waitMove, [tapMove], place, AppSceneDigestMain.TagName);
            mascot.SetTexture(LoadPicture(picture));
            mascot.SetActive(true);
            mascot.AnimeWait();
        }

        static int ParseNumber(string? text) => int.TryParse(text, out int number) ? number : 0;
        static string GetLine(string[] lines, int number) => lines.ElementAtOrDefault(number) ?? "";
    }

    static Texture? LoadPicture(string? path) =>
        path == null ? null : AppResourceManager.Load<Texture>(path, AppSceneDigestMain.TagName);

    /// <summary>Sets the scores and the chests for the next part of the show.</summary>
    /// <param name="part">A part with the turns of one or two actors.</param>
    public void PreparePart(Part part, ShowResult showResult)
    {
        // In the last part the actors change places: the fourth stands where the third did.
        (int CounterIndex, int ActorIndex)[] scores = part switch
        {
            Part.LeadTurn => [(CounterIndex: 0, ActorIndex: 0)],
            Part.SecondAndThirdTurn => [(CounterIndex: 1, ActorIndex: 1), (CounterIndex: 2, ActorIndex: 2)],
            _ => [(CounterIndex: 2, ActorIndex: 3), (CounterIndex: 1, ActorIndex: 4)],
        };
        foreach (var (counterIndex, actorIndex) in scores)
            m_counter[counterIndex].setScoreSprite(showResult.Scores[actorIndex]);
        m_spotLight.SetSideLights(isRightOn: true, isLeftOn: part != Part.LeadTurn);
        // In each part two hands come up at the edge of the stage. A show with three chests has the chests 1 to 3, so a
        // hand for chest 4 comes up without one. The number after the last chest is for a hand that never has one.
        const int noChest = ShowResult.MaxChests + 1;
        var (chestInFirstHand, chestInSecondHand) = part switch
        {
            Part.LeadTurn => (ChestInFirstHand: 1, ChestInSecondHand: noChest),
            Part.SecondAndThirdTurn => (ChestInFirstHand: 4, ChestInSecondHand: 2),
            _ => (ChestInFirstHand: 3, ChestInSecondHand: 5),
        };
        m_chest[0].HasChest = chestInFirstHand <= showResult.ChestRewards.Count;
        m_chest[1].HasChest = chestInSecondHand <= showResult.ChestRewards.Count;
    }

    /// <summary>
    /// Hides the prop that the actors throw. From now on the guest actor holds it, and later the seal Pebblo has it on
    /// its nose.
    /// </summary>
    public void CatchProp()
    {
        m_isPropCaught = true;
        if (m_sealCatchingFace != null)
        {
            m_sealCatchingFace.Active = true;
            m_seal!.ctrlFaceAnimator!.Object.Active = false;
        }
        m_spotLight.SetSideLights(isRightOn: false, isLeftOn: false);
    }

    protected override void AfterTick(float step)
    {
        // Of the props that the actors throw to one another only the last is visible, and none after it was caught.
        bool isLaterPropVisible = m_isPropCaught;
        for (int i = m_thrownProps.Count - 1; i >= 0; i--)
        {
            m_thrownProps[i].Picture.Object.Active = !isLaterPropVisible;
            isLaterPropVisible |= m_thrownProps[i].Prop.Active;
        }
    }

    void TintRowA(Colour tint)
    {
        var spritesBeforeStage = m_rowA.FindAll<Sprite>().Concat(m_valance.FindAll<Sprite>());
        foreach (var sprite in spritesBeforeStage) sprite.Tint = tint;
    }

    /// <summary>Makes the audience's row A rise from its seats while the gauge fills.</summary>
    public void RaiseRowA() => m_row.Play("Rise", startProgress: 0);

    /// <summary>
    /// Moves the cast up to the upper edge of the paper with the results; in wide windows the scenery behind the cast,
    /// too.
    /// </summary>
    public IEnumerator MoveCastUp(bool isCleared)
    {
        const float moveDuration = 0.3f;
        if (m_hasCastMovedUp) yield break;
        if (isCleared) m_successBanner.MoveAside();
        m_hasCastMovedUp = true;
        for (float time = 0; time < moveDuration; time += Time.Step)
        {
            MoveCastTowardsResultPaper(Ease.Out.At(time / moveDuration));
            yield return null;
        }
        MoveCastUpAtOnce();
        Canvas.Current.Resized += MoveCastUpAtOnce;
        // What row A of the audience has caught would stick out above the paper with the results.
        m_thingsCaughtByRowA.Active = false;
    }

    void MoveCastUpAtOnce() => MoveCastTowardsResultPaper(moveShare: 1);

    protected override void Hidden() => Canvas.Current.Resized -= MoveCastUpAtOnce;

    /// <param name="moveShare">How far the cast has moved up to the edge of the paper of results, from 0 to 1.</param>
    void MoveCastTowardsResultPaper(float moveShare)
    {
        float resultPaperTop = WindowFit.IsUpright ? ResultPaperTopInUprightWindows : ResultPaperTopInWideWindows;
        float castY = float.Lerp(m_waterLevel, resultPaperTop, moveShare);
        foreach (var place in FigurePlaces) place.Position = place.Position with { Y = castY };
        float sceneryLift = WindowFit.IsUpright ? 0 : castY - m_waterLevel;
        m_scene.Position = new(0, sceneryLift, 0);
    }

    /// <summary>Shows the cast's link skills, before the music begins.</summary>
    public IEnumerator SkillCutIn()
    {
        // Now that the show's flyer has left, the seal Pebblo in the audience opens its eyes.
        if (m_sealCatchingFace != null) m_seal!.ctrlFaceAnimator!.Play("Calm", startProgress: 0);
        if (m_linkSkills != null) yield return m_linkSkills.Play();
    }

    /// <summary>Turns the lights of the hall on and removes the button that skips the show.</summary>
    public void EndShow()
    {
        m_btnSkip.Object.Active = false;
        TintRowA(Colour.White);
        m_linkSkills?.Object.Discard();
    }

    /// <summary>Makes the whole cast play a move, one figure after another from the middle outwards.</summary>
    public IEnumerator PlayCompanyMove(string move, string face)
    {
        foreach (int figureIndex in s_figuresFromMiddle)
        {
            PlayMove(figureIndex, move, face);
            yield return Wait.Seconds(0.05f);
        }
    }

    /// <summary>Makes the lead play a move.</summary>
    public void Lead(string move, string face) => PlayMove(figureIndex: 0, move, face);

    void PlayMove(int figureIndex, string move, string face)
    {
        var script = Figures[figureIndex].Get<CharactorSdScript>()!;
        script.ctrlActAnimator?.Play(move, startProgress: 0);
        script.ctrlFaceAnimator?.Play(face, startProgress: 0);
    }
}
