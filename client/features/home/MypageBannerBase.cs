using Comm.Core.Api.GenericObjects.Master;
using Quorel.Platform;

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

    public const string ItemPath = "Prefab/UI/Mypage/Mypage_Banner_Item", Item2Path = "Prefab/UI/Mypage/Mypage_Banner_Item2", DefaultPath = "Img/Banner01/Banner01_00_000.png";

    /// <summary>What part of its way a banner goes in a second, and how far a finger must push for the next one.</summary>
    const float Pull = 8, Push = 0.15f;

    [Authored] SceneObject m_ctrlPoint = null!;
    [Authored] Sprite m_bannerGridPint = null!;
    [Authored] SceneObject m_bannerScrollViewGrid = null!;
    [Authored] TouchArea m_bannerScrollCollider = null!;

    protected readonly List<MMypageBannerObject> bannerObjList = [];
    SceneObject[] m_bannerList = [];
    Sprite[] m_bannerPintList = [];
    Action? m_changeBannerAction;
    int m_itemSize;
    float m_at;
    bool m_pressed;

    /// <summary>Which one is in front.</summary>
    protected int bannerScrollNumber { get; private set; }
    protected MMypageBannerObject? Front => bannerObjList.Count == 0 ? null : bannerObjList[bannerScrollNumber];

    public virtual void Initialize(Action tapBannerAction, Action changeBannerAction)
    {
        m_changeBannerAction = changeBannerAction;
        var touch = AppClickSoundEventClick.Get(m_bannerScrollCollider.Object);
        touch.Click += _ => tapBannerAction();
        touch.Press += (_, down) => m_pressed = down;
        touch.Drag += (_, way) =>
        {
            if (bannerObjList.Count > 1) m_at -= way.X * (Object.Above<UiRoot>()?.UnitsPerPixel ?? 1) / m_itemSize;
        };
        touch.DragEnd += _ =>
        {
            float moved = m_at - bannerScrollNumber;
            if (MathF.Abs(moved) > Push) BannerScrollDirection(moved > 0 ? Direction.Right : Direction.Left);
        };
    }

    public TransitionType GetTapBannerTransitionType() => (TransitionType)(Front?.transition_type ?? 0);
    public long? GetTapBannerTransitionLink() => Front?.transition_link;
    public string GetTapBannerUrl() => Front?.url ?? "";

    public void Follow(Action<Action> leave, int eventId, string tagName) =>
        TapBannerSceneNext(GetTapBannerTransitionType(), GetTapBannerTransitionLink(), GetTapBannerUrl(), leave, eventId, null, tagName);

    public void Auto() => BannerScrollDirection(Direction.Right);

    public void BannerScrollDirection(Direction direction)
    {
        int count = bannerObjList.Count;
        if (count == 0) return;
        setBannerPintColor(bannerScrollNumber, false);
        bannerScrollNumber = (bannerScrollNumber + (direction == Direction.Right ? 1 : count - 1)) % count;
        setBannerPintColor(bannerScrollNumber, true);
        m_changeBannerAction?.Invoke();
    }

    protected void CreateBannerItem(string itemPath, string bannerName, int itemSize)
    {
        m_itemSize = itemSize;
        m_ctrlPoint.Active = bannerObjList.Count > 1;
        if (bannerObjList.Count == 0) return;
        m_bannerList = new SceneObject[bannerObjList.Count];
        m_bannerPintList = new Sprite[bannerObjList.Count];
        for (int i = 0; i < m_bannerList.Length; i++)
        {
            m_bannerList[i] = AppUIManager.CreateInstance(itemPath, m_bannerScrollViewGrid, AppSceneMypage.TagName);
            var item = m_bannerList[i].First<MypageBennerItem>()!;
            // Named by its address: a new order of banners must not show old pictures.
            string address = bannerObjList[i].banner_url ?? "";
            Run(BannerResorceDownload(item.imgBnr, item.indicator, $"{bannerName}{Path.GetFileNameWithoutExtension(address)}", DefaultPath, address, AppSceneMypage.TagName));
            m_bannerPintList[i] = i == 0 ? m_bannerGridPint : Template.Of(m_bannerGridPint.Object).Copy(m_bannerGridPint.Object.Parent!, Keep.Nothing).Get<Sprite>()!;
            setBannerPintColor(i, i == 0);
            m_bannerPintList[i].Object.Place = new((i - (m_bannerList.Length - 1) / 2f) * 22, 0, 0);
        }
        Arrange();
    }

    void setBannerPintColor(int index, bool lit)
    {
        if (index < m_bannerPintList.Length) m_bannerPintList[index].Name = lit ? "Dot_1" : "Dot_0";
    }

    protected override void Tick(float step)
    {
        if (m_bannerList.Length == 0) return;
        if (!m_pressed) m_at += Way(bannerScrollNumber) * Math.Min(1, Pull * step);
        Arrange();
    }

    /// <summary>The shorter way round, in banners.</summary>
    float Way(float to)
    {
        float count = m_bannerList.Length, way = (to - m_at) % count;
        return way > count / 2 ? way - count : way < -count / 2 ? way + count : way;
    }

    void Arrange()
    {
        for (int i = 0; i < m_bannerList.Length; i++)
        {
            float way = Way(i);
            m_bannerList[i].Active = MathF.Abs(way) < 1;
            m_bannerList[i].Place = new(way * m_itemSize, 0, 0);
        }
    }
}

/// <summary>The large strip, with arrows.</summary>
public sealed class MypageMainBanner : MypageBannerBase
{
    const int MainStrip = 1, Width = 328;

    [Authored, Plays("In", "Out")] Animator m_mainBannerAnimation = null!;
    [Authored] TouchArea m_mainBannerBtnArrowL = null!, m_mainBannerBtnArrowR = null!;

    public override void Initialize(Action tapBannerAction, Action changeBannerAction)
    {
        base.Initialize(tapBannerAction, changeBannerAction);
        bannerObjList.AddRange((Data.SysMaster.Instance.m_mypage_banner ?? []).Where(static banner => banner.display_type == MainStrip));
        CreateBannerItem(ItemPath, "mainBanner", Width);
        AppClickSoundEventClick.Get(m_mainBannerBtnArrowL.Object).Click += _ => BannerScrollDirection(Direction.Left);
        AppClickSoundEventClick.Get(m_mainBannerBtnArrowR.Object).Click += _ => BannerScrollDirection(Direction.Right);
    }

    public void In(Action? action) => m_mainBannerAnimation.Restart("In", action);
    public void Out(Action? action) => m_mainBannerAnimation.Restart("Out", action);
}
