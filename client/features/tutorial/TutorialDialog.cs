/*
 * Leads the player through help pages and, if one is given, on to a pointing hand. Setup stores
 * the pages and wires the buttons, so call it once and before In, which switches the dialog on and
 * plays its parts in. Buttons and keys turn pages with setPage or end them with Close, which first
 * sends a request if In was given a type. Leave plays the parts out, and ShowHand follows if there
 * is a hand. Both ways end in Finish, which runs the callback given to In.
 */
namespace Quorel.Features.Tutorial;

/// <summary>Pages of help, each with a picture and a text. After the last page a hand may point at something.</summary>
public sealed class TutorialDialog : Component
{
    const int OnColorIndex = 0, OffColorIndex = 1;

    public sealed record Guide(Texture? texture, string text);

    /// <summary>A part that comes and goes; nothing can be touched while it moves.</summary>
    [Authored]
    public class AnimetorObject
    {
        [Plays("In", "Out", "On", "Off")] public Animator m_anime = null!;
        /// <summary>
        /// Whether this part holds a block on touches, so that its calls of BlockTouches and
        /// UnblockTouches stay paired.
        /// </summary>
        bool m_blocksTouches;

        public SceneObject Self => m_anime.Object;
        public void In(Action? finish = null) => Play("In", finish);
        public void Out(Action? finish = null) => Play("Out", finish);

        void Play(string state, Action? finish)
        {
            var animation = AnimatorHelper.Get(m_anime);
            animation.Stop();
            // A state started while another still plays keeps the block that this part already
            // holds.
            if (!m_blocksTouches) AppUICollider.BlockTouches();
            m_blocksTouches = true;
            animation.Play(state, _ =>
            {
                // The block goes before the callback runs; otherwise a state that the callback
                // starts on this same part would lose its block at once.
                Release();
                finish?.Invoke();
            });
        }

        /// <summary>
        /// Does nothing without a block, so Hidden can call it on parts that have already come to
        /// rest.
        /// </summary>
        public void Release()
        {
            if (m_blocksTouches) AppUICollider.UnblockTouches();
            m_blocksTouches = false;
        }
    }

    [Authored]
    public sealed class Upper : AnimetorObject
    {
        public Picture m_texture = null!;
    }

    [Authored]
    public sealed class Lower : AnimetorObject
    {
        public TouchArea m_close = null!;
        public ButtonColor m_next = null!, m_back = null!;
        public Label m_text = null!, m_page = null!;
    }

    [Authored]
    public sealed class ButtonColor
    {
        public TouchArea m_collider = null!;
        public WidgetColorContainer? m_spriteColor;
        public UILabelColorContainer? m_labelColor;

        public void Enable(bool isEnabled)
        {
            m_collider.Enabled = isEnabled;
            int index = isEnabled ? OnColorIndex : OffColorIndex;
            if (m_spriteColor != null) m_spriteColor.ApplyColorIndex = index;
            if (m_labelColor != null) m_labelColor.ApplyColorIndex = index;
        }
    }

    [Authored] public AnimetorObject m_filter = null!;
    [Authored] public Lower m_lower = null!;
    [Authored] public Upper m_upper = null!;

    /// <summary>The parent of the hand.</summary>
    [Authored] SceneObject m_linkAnchor = null!;

    SceneObject? m_link;

    /// <summary>The hand that points at something after the dialog; null without one.</summary>
    SceneObject? PointingHand { get => m_link; set => m_link = value; }
    int m_page;
    Guide[] m_guides = [];
    Action? m_finishDel;
    /// <summary>
    /// m_isFilter is false if TutorialMainManager was already darkening the screen at In; m_filter
    /// then stays off until a hand is shown.
    /// </summary>
    bool m_isFilter, m_isSendRequest;
    TutorialSubDef.ScreenType m_type;

    public SceneObject Link => m_linkAnchor;

    /// <summary>
    /// The dialog's parts block touches while they come in or leave. This allows touches again, in case the dialog was
    /// switched off meanwhile.
    /// </summary>
    protected override void Hidden()
    {
        foreach (var part in (AnimetorObject[])[m_filter, m_lower, m_upper]) part.Release();
    }

    public void Setup(Guide[] guides, SceneObject? pointingHand)
    {
        Object.Active = false;
        m_guides = guides;
        PointingHand = pointingHand;
        if (pointingHand != null) pointingHand.Active = false;
        AppClickSoundEventOk.Get(m_lower.m_next.m_collider.Object).Click += _ => setPage(m_page + 1);
        AppClickSoundEventClick.Get(m_lower.m_back.m_collider.Object).Click += _ => setPage(m_page - 1);
        AppClickSoundEventClose.Get(m_lower.m_close.Object).Click += _ => Close();
        // The first page decides for all: without a picture there, the upper part stays off even
        // if a later page has one.
        bool hasOnlyText = guides.Length > 0 && guides[0].texture == null;
        if (hasOnlyText) m_upper.Self.Active = false; // the place for pictures
        m_lower.m_next.m_collider.Object.Active = m_lower.m_back.m_collider.Object.Active = guides.Length > 1;
    }

    /// <param name="typeId">The feature to record as seen when the player closes the pages, or null.</param>
    public void In(Action? finishDel, TutorialSubDef.ScreenType? typeId = null)
    {
        Object.Active = true;
        AppAndroidBackManager.HandleKeysWhileActive(Object, onBack: Close, onEnter: () =>
        {
            // Unlike the next button, which is disabled on the last page, the enter key closes the
            // dialog there.
            if (m_page + 1 < m_guides.Length) setPage(m_page + 1);
            else Close();
        });
        m_finishDel = finishDel;
        m_isSendRequest = typeId != null;
        m_type = typeId ?? default;
        // m_page is 0 at first and isn't reset, so a later In goes on at the page shown last.
        setPage(m_page);
        if (m_upper.Self.Active) m_upper.In();
        m_lower.Self.Active = true;
        m_lower.In();
        m_isFilter = TutorialMainManager.Instance is not { IsFilter: true };
        m_filter.Self.Active = m_isFilter;
        if (m_isFilter) m_filter.In();
    }

    void setPage(int page)
    {
        if (m_guides.Length == 0) return;
        // With 3 pages, a request for index 3 stays at 2, and one for -1 stays at 0.
        m_page = Math.Clamp(page, 0, m_guides.Length - 1);
        var guide = m_guides[m_page];
        m_lower.m_page.Text = m_guides.Length > 1 ? $"{m_page + 1}/{m_guides.Length}" : "";
        m_lower.m_text.Text = guide.text;
        // A page without a picture leaves the previous one in place.
        if (guide.texture != null) m_upper.m_texture.Texture = guide.texture;
        m_lower.m_next.Enable(m_page + 1 < m_guides.Length);
        m_lower.m_back.Enable(m_page > 0);
    }

    void Close()
    {
        if (!m_isSendRequest) Leave();
        else SysRequestTutorial.SetSub((int)m_type, SysRequest.OnSuccess(this, Leave));
    }

    void Leave()
    {
        if (m_upper.Self.Active) m_upper.Out();
        if (PointingHand == null)
        {
            m_lower.Out(Finish);
            if (m_isFilter) m_filter.Out();
        }
        else m_lower.Out(ShowHand);
    }

    void ShowHand()
    {
        var pointingHand = PointingHand!;
        // The filter is needed here even if m_isFilter is false, since it takes the tap that
        // dismisses the hand.
        pointingHand.Active = m_filter.Self.Active = true;
        // Otherwise the buttons in the lower part of the dialog, which has left, would still react to touches.
        m_lower.Self.Active = false;
        var handAnimator = AnimatorHelper.Get(pointingHand.FindFirst<Animator>("Anime")!);
        handAnimator.Play("In");
        m_filter.In();
        var touch = TouchEvents.Of(m_filter.Self);
        // Assigned rather than added, which drops handlers from an earlier showing.
        touch.Click = _ => HideHand();
        touch.Click += AppClickSoundHelper.Get(m_filter.Self, AppSound.BasicSeCue.Click).OnClickSound;
        AppAndroidBackManager.HandleKeysWhileActive(m_filter.Self, onBack: HideHand, onEnter: HideHand);

        void HideHand()
        {
            // Further taps while the hand leaves must not start HideHand again.
            touch.Click = null;
            handAnimator.Play("Out");
            m_filter.Out(() =>
            {
                pointingHand.Active = false;
                Finish();
            });
        }
    }

    void Finish()
    {
        Object.Active = false;
        // Cleared before the call, so that a callback that opens the dialog again with In doesn't
        // lose the new callback.
        var finish = m_finishDel;
        m_finishDel = null;
        finish?.Invoke();
    }
}
