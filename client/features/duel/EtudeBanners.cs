/*
 * Puts up and takes down the banners of a duel. Each Show method creates a prefab in the main UI
 * layer and keeps it in a field for its Hide method, so a Hide needs its Show to have run before.
 * The turn banner is created once and used again, while the others are created at each call.
 * Texts, pictures and points are read from the scene during the call, so the ad-lib and the score
 * must be settled by then. The components at the end only fill labels and pictures and start
 * animations.
 */
using static Quorel.Features.Duel.EtudeMainReel;

namespace Quorel.Features.Duel;

/// <summary>The banners over the bridge while the steps of a duel play.</summary>
public sealed class EtudeBanners(AppSceneEtudeMain scene, EtudeMain view)
{
    static Tag Tag => AppSceneEtudeMain.TagName;
    const string Folder = "Prefab/UI/EtudeMain/EtudeMain_", StartPath = Folder + "Start", TurnPath = Folder + "Turn",
        AdlibPath = Folder + "AdlibSkill_", WinPath = Folder + "Win", LosePath = Folder + "Lose";

    SceneObject? m_etudeMainStart, m_adlib;
    EtudeTurn? m_etudeTurn;
    EtudeWinLose? m_resultBanner;

    /// <summary>
    /// Holds each path that the Show methods can pass to CreateBanner, as long as scene.Adlib is
    /// one of the three values named here. A further kind of banner needs its path in this list
    /// too.
    /// </summary>
    public static readonly string[] Paths = [StartPath, TurnPath, WinPath, LosePath,
        .. new[] { AdlibSkill.Lead, AdlibSkill.Guest, AdlibSkill.Set }.Select(static adlib => AdlibPath + adlib)];

    public void ShowStartBanner() => m_etudeMainStart = CreateBanner(StartPath);
    public void HideStartBanner() => m_etudeMainStart!.Active = false;

    /// <summary>Shows the theme and the troupe that plays now.</summary>
    public void ShowTurnBanner(bool isOurTurn)
    {
        // Created on the first turn only. Later turns write new labels on the same object.
        m_etudeTurn ??= CreateBanner(TurnPath).FindFirst<EtudeTurn>()!;
        // HideTurnBanner switches this same object off, so the second turn would stay invisible
        // without this.
        m_etudeTurn.Object.Active = true;
        m_etudeTurn.SetLabelAct(FixedStringManager.Instance!.GetString(Texts.D_Emotion,
            (int)scene.Emotion.emotion_name_id) ?? "");
        // The rivals play first in a duel, so their name goes into the text for the first troupe
        // and ours into the one for the troupe after it.
        m_etudeTurn.SetLabelTeam(isOurTurn
            ? Etm_After.Text(AppSceneEtudeMain.QuorelName)
            : Etm_First.Text(scene.RivalName));
    }

    public void HideTurnBanner() => m_etudeTurn!.Object.Active = false;

    /// <summary>Shows the ad-lib of the lead, of the guest, or of both.</summary>
    public void ShowAdlibBanner()
    {
        // The text of the value ends the path, so each kind of ad-lib has a prefab of its own.
        m_adlib = CreateBanner(AdlibPath + scene.Adlib);
        var panel = m_adlib.FindFirst<EtudeAdlibSkill>()!;
        // The first place is the lead's, or the guest's when the guest succeeds alone.
        if (scene.Adlib != AdlibSkill.Guest)
            panel.SetMain(NameOf(scene.Lead), PictureOf(SysPath.GetCard20(scene.Lead)), scene.AddPointLead);
        if (scene.Adlib == AdlibSkill.Guest)
            panel.SetMain(NameOf(scene.Guest.cardId),
                PictureOf(SysPath.GetCard20(scene.Guest.cardId)), scene.AddPointGuest);
        // With Set the lead has already taken the first place above, so the guest goes to the
        // second. The other two values never reach SetSub, and their prefabs can do without the
        // second place.
        bool areBothAdlibsShown = scene.Adlib == AdlibSkill.Set;
        if (areBothAdlibsShown)
            panel.SetSub(NameOf(scene.Guest.cardId),
                PictureOf(SysPath.GetCard20(scene.Guest.cardId)), scene.AddPointGuest);
    }

    public void HideAdlibBanner()
    {
        // The icons at the gauge take over as the banner goes.
        ShowAdlibIcons();
        m_adlib!.Active = false;
    }

    public void ShowResult()
    {
        // Set here as well, so that the icons are right even when HideAdlibBanner has not run.
        // Setting them twice changes nothing.
        ShowAdlibIcons();
        // Any result but Lose gets the banner for victory and the lead's picture.
        bool hasLost = scene.Score.Result == ResultType.Lose;
        m_resultBanner = CreateBanner(hasLost ? LosePath : WinPath).FindFirst<EtudeWinLose>()!;
        m_resultBanner.SetLabel(scene.LastWords);
        string speakerPicturePath = hasLost
            ? SysPath.GetEtudeRival20(scene.Info.Etude.rivalLeader)
            : SysPath.GetCard20(scene.Lead);
        m_resultBanner.SetTexture(PictureOf(speakerPicturePath));
    }

    /// <summary>
    /// Starts the closing animation and returns at once; the object itself stays.
    /// </summary>
    public void HideResultBanner() => m_resultBanner!.Out();

    /// <summary>
    /// Set lights both icons, Lead or Guest one, and any other value turns both off.
    /// </summary>
    void ShowAdlibIcons() =>
        view.SetActiveIcon(scene.Adlib is AdlibSkill.Lead or AdlibSkill.Set,
            scene.Adlib is AdlibSkill.Guest or AdlibSkill.Set);

    /// <summary>
    /// Goes from the card to its ad-lib skill, and from there to the id of the skill's name. A
    /// missing card or skill is looked up as id 0 in the next step, and a null text becomes empty.
    /// </summary>
    static string NameOf(int card_id) =>
        FixedStringManager.Instance!.GetString(Texts.D_AdlibSkill,
            SysMaster.GetSkillAdlibObject(SysMaster.GetCardObject(card_id)?.skill_adlib_id ?? 0)?.skill_adlib_name_id
                ?? 0) ?? "";

    static SceneObject CreateBanner(string path) => AppUIManager.CreateInstance(path, App.UI.Main, Tag);
    static Texture? PictureOf(string path) => AppResourceManager.Load<Texture>(path, Tag);
}

public sealed class EtudeTurn : Component
{
    [Authored] Label m_labelAct = null!, m_labelTeam = null!;

    public void SetLabelAct(string text) => m_labelAct.Text = text;
    public void SetLabelTeam(string text) => m_labelTeam.Text = text;
}

/// <summary>
/// The banner for an ad-lib: an actor's picture with the skill and its points, and a second actor when both succeed.
/// </summary>
public sealed class EtudeAdlibSkill : Component
{
    /// <summary>
    /// 12500 is shown as +12,500, and 0 as +0.
    /// </summary>
    const string PointsFormat = "+{0:#,0}";

    [Authored] Picture m_main = null!;
    /// <summary>
    /// May be null, like the labels of the second actor, in a prefab with one place. SetSub relies
    /// on all three.
    /// </summary>
    [Authored] Picture? m_sub;
    [Authored] Label m_mainName = null!, m_mainPoints = null!;
    [Authored] Label? m_subName, m_subPoints;

    public void SetMain(string name, Texture? texture, long points) =>
        Show(m_main, m_mainName, m_mainPoints, name, texture, points);
    /// <summary>Shows the second actor, when both succeed.</summary>
    public void SetSub(string name, Texture? texture, long points) =>
        Show(m_sub!, m_subName!, m_subPoints!, name, texture, points);

    static void Show(Picture picture, Label nameLabel, Label pointsLabel, string name, Texture? texture, long points)
    {
        (picture.Texture, nameLabel.Text) = (texture, name);
        var rolling = Rolling.Of(pointsLabel, PointsFormat);
        // The count starts from zero, whatever the label showed before.
        rolling.Set(0);
        rolling.RunTo(points);
    }
}

/// <summary>The banner for victory or defeat, with the picture and the last words of an actor.</summary>
public sealed class EtudeWinLose : Component
{
    [Authored, Plays("In", "Out")] Animator m_all = null!;
    [Authored] Picture m_texture = null!;
    [Authored] Label m_label = null!;

    public void SetLabel(string text) => m_label.Text = text;
    public void SetTexture(Texture? texture) => m_texture.Texture = texture;
    public void Out() => m_all.Restart("Out");
}
