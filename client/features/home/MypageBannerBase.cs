/*
 * Builds a strip of linked banners from master data and keeps its dots, arrows and taps in step
 * with a Carousel. The base Initialize sets up the carousel and its handlers; the derived class
 * then fills bannerObjList and calls CreateBannerItem, which makes the banners and dots and hands
 * the banners to the carousel. From then on one index means the same banner in bannerObjList, in
 * Dots and as the carousel's page, so the list mustn't be reordered afterwards. Each turn lights
 * the matching dot and then tells the owner.
 */
namespace Quorel.Features.Home;

/// <summary>One banner of a strip.</summary>
public sealed class MypageBennerItem : Component
{
    [Authored] public Picture imgBnr = null!;
    [Authored] public SceneObject? indicator;
}

/// <summary>A ring of banners, of which one is in front. Fingers, arrows and time turn it.</summary>
public abstract class MypageBannerBase : BannerDownloadBase
{
    public enum Direction { Right, Left }

    public const string ItemPath = "Prefab/UI/Mypage/Mypage_Banner_Item",
        Item2Path = "Prefab/UI/Mypage/Mypage_Banner_Item2", DefaultPath = "Img/Banner01/Banner01_00_000.png";

    protected const int BannerWidth = 328;
    const float DotDistance = 22;

    [Authored] SceneObject m_ctrlPoint = null!;
    [Authored] Sprite m_bannerGridPint = null!;
    [Authored] SceneObject m_bannerScrollViewGrid = null!;
    [Authored] TouchArea m_bannerScrollCollider = null!;

    protected readonly List<MMypageBannerObject> bannerObjList = [];
    Sprite[] m_bannerPintList = [];

    /// <summary>The dots below the banners, one for each; the dot of the banner in front is lit.</summary>
    Sprite[] Dots { get => m_bannerPintList; set => m_bannerPintList = value; }
    Sprite FirstDot => m_bannerGridPint;
    Carousel m_carousel = null!;

    /// <summary>The index of the banner in front.</summary>
    protected int bannerScrollNumber => m_carousel.Page;
    /// <summary>
    /// The empty list is checked first, so that no page is used as an index without banners. The
    /// getters below then give type 0, a null link and an empty address.
    /// </summary>
    protected MMypageBannerObject? FrontBanner => bannerObjList.Count == 0 ? null : bannerObjList[bannerScrollNumber];

    public virtual void Initialize(Action tapBannerAction, Action changeBannerAction)
    {
        m_carousel = Object.GetOrAdd<Carousel>();
        // The handler reads Dots when the ring turns, not now, so it finds the array that
        // CreateBannerItem sets later.
        m_carousel.Turned += page =>
        {
            for (int i = 0; i < Dots.Length; i++) setBannerPintColor(i, i == page);
            changeBannerAction();
        };
        AppClickSoundEventClick.Get(m_bannerScrollCollider.Object).Click += _ => tapBannerAction();
        m_carousel.LetTouchesTurn(m_bannerScrollCollider);
    }

    public TransitionType GetTapBannerTransitionType() => (TransitionType)(FrontBanner?.transition_type ?? 0);
    public long? GetTapBannerTransitionLink() => FrontBanner?.transition_link;
    public string GetTapBannerUrl() => FrontBanner?.url ?? "";

    /// <summary>
    /// Type, link and address are read at the moment of the call, so the link followed is that of
    /// the banner in front just then.
    /// </summary>
    public void FollowLink(Action<Action> leave, int eventId) =>
        TapBannerSceneNext(GetTapBannerTransitionType(), GetTapBannerTransitionLink(), GetTapBannerUrl(), leave,
            eventId, infoViewAction: null, AppSceneMypage.TagName);

    /// <summary>Turns to the next banner, unless the player's finger holds the ring.</summary>
    public void Auto()
    {
        if (!m_carousel.IsHeld) BannerScrollDirection(Direction.Right);
    }

    public void BannerScrollDirection(Direction direction) => m_carousel.Turn(direction == Direction.Right ? 1 : -1);

    /// <summary>
    /// Needs bannerObjList to be filled already. With no banners it hides the control point and
    /// leaves the carousel unfilled and Dots empty.
    /// </summary>
    protected void CreateBannerItem(string itemPath, string bannerName, int itemSize)
    {
        m_ctrlPoint.Active = bannerObjList.Count > 1;
        if (bannerObjList.Count == 0) return;
        var banners = new SceneObject[bannerObjList.Count];
        Dots = new Sprite[bannerObjList.Count];
        for (int i = 0; i < banners.Length; i++)
        {
            banners[i] = AppUIManager.CreateInstance(itemPath, m_bannerScrollViewGrid, AppSceneMypage.TagName);
            var bannerItem = banners[i].FindFirst<MypageBennerItem>()!;
            // The picture's file is named by the banner's address: a new order of banners must not show old pictures.
            string address = bannerObjList[i].banner_url ?? "";
            // In the large strip, an address ending in "spring.png" gives the name
            // "mainBannerspring"; a missing address leaves just "mainBanner".
            Run(BannerResorceDownload(bannerItem.imgBnr, bannerItem.indicator,
                $"{bannerName}{Path.GetFileNameWithoutExtension(address)}",
                DefaultPath, address, AppSceneMypage.TagName));
            // The authored dot serves the first banner and is the pattern for the others, which
            // are placed under the same parent.
            Dots[i] = i == 0
                ? FirstDot
                : Template.Of(FirstDot.Object).Copy(FirstDot.Object.Parent!, NewPlace.OfParent).Get<Sprite>()!;
            setBannerPintColor(i, i == 0);
            // Centres the row on 0: three dots stand at -22, 0 and 22, four at -33, -11, 11 and
            // 33.
            Dots[i].Object.Position = new((i - (banners.Length - 1) / 2f) * DotDistance, 0, 0);
        }
        m_carousel.Fill(banners, itemSize);
    }

    void setBannerPintColor(int index, bool isInFront)
    {
        if (index < Dots.Length)
            Dots[index].Name = isInFront ? SpriteNames.LitDot : SpriteNames.UnlitDot;
    }
}

/// <summary>The large strip of banners, with arrows.</summary>
public sealed class MypageMainBanner : MypageBannerBase
{
    /// <summary>The display type of banners in the large strip.</summary>
    const int MainStrip = 1;

    [Authored, Plays("In", "Out")] Animator m_mainBannerAnimation = null!;
    [Authored] TouchArea m_mainBannerBtnArrowL = null!, m_mainBannerBtnArrowR = null!;

    public override void Initialize(Action tapBannerAction, Action changeBannerAction)
    {
        // The base call comes first, since CreateBannerItem needs the carousel. Initialize a strip
        // only once: a second run would append the same banners again and add the handlers twice.
        base.Initialize(tapBannerAction, changeBannerAction);
        bannerObjList.AddRange((Data.SysMaster.Instance.m_mypage_banner ?? [])
            .Where(static banner => banner.display_type == MainStrip));
        CreateBannerItem(ItemPath, "mainBanner", BannerWidth);
        AppClickSoundEventClick.Get(m_mainBannerBtnArrowL.Object).Click += _ => BannerScrollDirection(Direction.Left);
        AppClickSoundEventClick.Get(m_mainBannerBtnArrowR.Object).Click += _ => BannerScrollDirection(Direction.Right);
    }

    public void In(Action? action) => m_mainBannerAnimation.Restart("In", action);
    public void Out(Action? action) => m_mainBannerAnimation.Restart("Out", action);
}
