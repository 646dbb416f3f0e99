using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Scout.Staging;

/// <summary>The door of the hall, and the drawn actor behind it.</summary>
public sealed class ScoutCutIn : Component
{
    public const string Path = "Prefab/3D/ScoutMain/Cutin/Scout_Cutin";
    static Tag Tag => AppSceneScoutMain.TagName;
    const float HighestRarityScale = 1.24f;

    /// <summary>The name by which the sequences find an actor's own scene.</summary>
    const string ActorSceneName = "Rig_Own";

    /// <summary>
    /// The scenery behind the door, by rarity: a working day, a rehearsal, a painted stage, and the sun for the rarest.
    /// </summary>
    static readonly string[] s_backgrounds = ["", "street", "rehearsal", "stage-night", "roof"];

    /// <summary>The actors who have a scene of their own when they come with the highest rarity.</summary>
    static readonly Sys.CharaID[] s_charasWithScene =
    [
        Sys.CharaID.Nell, Sys.CharaID.Sefa, Sys.CharaID.Otis, Sys.CharaID.Thandi, Sys.CharaID.Milo, Sys.CharaID.Farah,
        Sys.CharaID.Wanda, Sys.CharaID.Kofi, Sys.CharaID.Callum, Sys.CharaID.Liv,
    ];

    [Authored] Picture m_back = null!, m_picture = null!;
    [Authored] SceneObject m_great = null!, m_own = null!;
    SceneObject ActorScenePlace => m_own;
    [Authored] public SceneObject m_link = null!;
    [Authored] Label m_labelName = null!, m_labelMessage = null!;
    [Authored] Sprite m_rarity = null!, m_new = null!;
    [Authored] DoorFlaps m_flaps = null!;
    [Authored] PaperInDraught m_whirl = null!;

    /// <summary>A dot for each drawn card. The one of the card that is shown is lit.</summary>
    [Authored] Sprite[] m_cardDots = [];

    [Authored, Plays("Fades")] Animator m_dazzle = null!;

    SceneObject? m_figure, m_actorScene;

    /// <summary>The actor's small figure. Each actor has a way of his own to come in.</summary>
    public SceneObject Figure => m_figure!;

    public static IEnumerable<string> Paths =>
        s_backgrounds.Skip(1).Select(BackgroundPathOf).Concat(s_charasWithScene.Select(ActorScenePathOf));

    public static string ActorScenePathOf(Sys.CharaID character) => $"Prefab/3D/ScoutMain/Cutin/Scout_Own_{character}";

    static string BackgroundPathOf(string place) => $"Img/StoryBg01/StoryBg01_{place}.png";

    /// <summary>Loads the pictures of the next card, so that the door needn't wait for them.</summary>
    public static void PreloadPictures(ScoutResultCardClass card)
    {
        foreach (string path in (string[])[SysPath.GetCard20(card.card_id),
            BackgroundPathOf(s_backgrounds[(int)card.rarity])])
            AppResourceManager.LoadAsync<Texture>(onLoaded: null, path, Tag);
    }

    public void Show(ScoutResultCardClass card, int cardIndex, int cardCount)
    {
        int cardId = card.card_id;
        var rarity = card.rarity;
        bool isRarest = rarity == Sys.Rarity.SSR;
        Object.Active = true;
        // The arrival on the quay ends in a bright light, out of which the first door appears.
        if (cardIndex == 0) m_dazzle.Restart("Fades");
        m_back.Texture = AppResourceManager.Load<Texture>(BackgroundPathOf(s_backgrounds[(int)rarity]), Tag);
        m_great.Active = isRarest;
        m_actorScene?.Discard();
        m_actorScene = null;
        if (isRarest && s_charasWithScene.Contains((Sys.CharaID)card.chara_id))
        {
            m_actorScene = AppUIManager.CreateInstance(
                ActorScenePathOf((Sys.CharaID)card.chara_id), ActorScenePlace, Tag);
            m_actorScene.Name = ActorSceneName;
        }
        var previousPicture = m_picture.Texture;
        m_picture.Texture = AppResourceManager.Load<Texture>(SysPath.GetCard20(cardId), Tag);
        AppResourceManager.Release(previousPicture, Tag);
        // A picture of the highest rarity is larger than its frame.
        m_picture.Object.Scale = isRarest
            ? new(HighestRarityScale, HighestRarityScale, 1)
            : Vector3.One;
        m_labelName.Text = SysString.GetCharaFullName(card.chara_id);
        m_labelMessage.Text = isRarest && card.scout_serif_id is { } wordsId
            ? SysString.GetD_ScmText(wordsId) ?? ""
            : "";
        m_rarity.Name = "Rarity_" + rarity;
        m_new.Object.Active = card.new_flag;
        m_flaps.SpellName(SysString.GetCharaFirstName(card.chara_id));
        m_whirl.Rarity = rarity;
        for (int i = 0; i < m_cardDots.Length; i++)
        {
            m_cardDots[i].Object.Active = cardCount > 1 && i < cardCount;
            m_cardDots[i].Name = i == cardIndex ? SpriteNames.LitDot : SpriteNames.UnlitDot;
        }
        m_figure?.Discard();
        m_figure = AppUIManager.CreateInstance(card.FigurePath, m_link, Tag);
        m_figure.Get<CharactorSdScript>()!.SetTexture(AppResourceManager.Load<Texture>(SysPath.GetSdChr(cardId), Tag));
        if (m_figure.FindFirst<Puppet>() is { } puppet) puppet.CharacterId = card.chara_id;
        var guestParts = AppUIManager.CreateInstance(ScoutStage.GuestPath, m_figure, Tag);
        guestParts.FindFirst<GuestBody>()!.InitOutline(gangwayPosition: 1); // in the light at the gangway's foot
        // Behind the door the figure carries no lamp.
        guestParts.FindFirst<GuestLamp>()!.Object.Active = false;
    }
}
