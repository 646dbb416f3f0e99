namespace Quorel.Features.Duel.Chance;

/// <summary>A card from the hat. A tap marks the card to be swapped, another tap lets it stay.</summary>
public sealed class EtudeChanceCardIcon : Component
{
    /// <summary>The number of the card whose character wears a moustache as a disguise.</summary>
    const int CardNumberWithMoustache = 3;

    /// <summary>
    /// The lower edge of all pictures, from the middle of the card. The coloured part of the card's paper ends there.
    /// </summary>
    const float PictureBottom = -70;

    /// <summary>
    /// The cards by their number: the paper, the character in the picture, the picture's height, and the name. The seal
    /// is wide, so its picture is lower.
    /// </summary>
    static readonly Dictionary<int, (string SpriteNumber, int Character, float Height, string Name)> s_people = new()
    {
        [1] = ("01", 47, 136, "Pebblo"), [2] = ("02", 50, 150, "Zigg"),
        [CardNumberWithMoustache] = ("04", 76, 172, "A gentleman"), [4] = ("03", 42, 172, "Dot"),
    };

    public static IEnumerable<string> FacePaths => s_people.Values.Select(static one => FaceOf(one.Character));
    static string FaceOf(int character) => SysPath.GetCard10(character, variationID: 1);

    [Authored, Plays("Off", "In_Back", "Chg_BtoF", "On_Front", "Out_Front", "Shine")] Animator m_card = null!;

    /// <summary>Lifts a marked card above the others.</summary>
    [Authored, Plays("Off", "Up", "Down")] Animator m_markedCardLift = null!;

    [Authored] Sprite m_front = null!, m_glow = null!;
    [Authored] Picture m_face = null!;
    [Authored] Label m_name = null!;
    [Authored] SceneObject m_moustache = null!;
    [Authored] TouchArea m_touch = null!;

    /// <summary>Whether the player has marked the card to be swapped.</summary>
    public bool IsChange { get; private set; }
    public bool IsMarked { get => IsChange; private set => IsChange = value; }

    public void SetEvent(Action onChanged) => TouchEvents.Of(m_touch).Click = _ =>
    {
        IsMarked = !IsMarked;
        m_markedCardLift.Restart(IsMarked ? "Up" : "Down");
        if (IsMarked) AppBasicCueSheet.ClickPlay();
        else AppBasicCueSheet.ClosePlay();
        onChanged();
    };

    public void SetIcon(int cardNumber)
    {
        if (!s_people.TryGetValue(cardNumber, out var person)) return;
        m_moustache.Active = cardNumber == CardNumberWithMoustache;
        m_front.Name = $"ChanceCard_{person.SpriteNumber}";
        m_glow.Name = $"ChanceFrame{person.SpriteNumber}";
        m_name.Text = person.Name;
        m_face.Texture = AppResourceManager.Load<Texture>(FaceOf(person.Character), AppSceneEtudeMain.TagName);
        if (m_face.Texture is { } face)
            (m_face.Width, m_face.Height) = (person.Height * face.Width / face.Height, person.Height);
        m_face.Object.Position = new(0, PictureBottom + person.Height / 2, 0);
    }

    public bool CanBeTouched { set => m_touch.Enabled = value; }

    public void In()
    {
        m_card.Restart("In_Back");
        EtudeChanceSoundManager.CardMove();
    }

    public void Open() => m_card.Restart("Chg_BtoF", () => m_card.Restart("On_Front"));

    public void Out()
    {
        IsMarked = false;
        m_markedCardLift.Restart("Off");
        m_card.Restart("Out_Front");
        EtudeChanceSoundManager.CardMove();
    }

    /// <summary>Lights the card up, because another one is alike.</summary>
    public void Shine() => m_card.Restart("Shine");
}
