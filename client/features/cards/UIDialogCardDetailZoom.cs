namespace Quorel.Features.Cards;

/// <summary>The card's picture. A tap makes it fill the screen, and another one makes it small again.</summary>
public sealed class UIDialogCardDetailZoom : Component
{
    enum CurrentState { Small, Move, Large }

    /// <summary>The numbers of the small and the large picture in the names of sprites.</summary>
    enum CardSize { Small = 2, Large }

    [Authored] public Picture m_texture = null!;
    [Authored] public TouchArea m_colCard = null!, m_colFilter = null!;
    [Authored, Plays("In", "Out")] Animator m_animeMain = null!;
    [Authored] UITransformTransition m_transition = null!;
    [Authored] Sprite m_plus = null!;

    CurrentState m_currentState;
    int m_card_id;

    /// <summary>Called when the picture begins to grow.</summary>
    public Action? OnStart;

    /// <summary>Called when the picture is small again.</summary>
    public Action? OnEnd;

    public void Setup()
    {
        TouchEvents.Of(m_colCard).Click = _ => zoomIn();
        TouchEvents.Of(m_colFilter).Click = _ => zoomOut();
        m_colFilter.Enabled = false;
        AppAndroidBackManager.HandleKeysWhileActive(m_colFilter.Object, onBack: zoomOut);
    }

    public void Init(int cardID)
    {
        m_card_id = cardID;
        m_currentState = CurrentState.Small;
        m_texture.Texture = null;
        LoadPicture(CardSize.Small);
        ShowBloomFlower(CardSize.Small);
    }

    void LoadPicture(CardSize size)
    {
        int cardId = m_card_id;
        AppResourceManager.LoadAsync<Texture>(texture =>
        {
            if (cardId == m_card_id) m_texture.Texture = texture;
        }, size == CardSize.Small ? SysPath.GetCard02(cardId) : SysPath.GetCard03(cardId),
            UIDialogCardDetail.CardTextureTagName);
    }

    void ShowBloomFlower(CardSize size)
    {
        var card = SysMaster.GetCardObject(m_card_id)!;
        m_plus.Name = card.bloom == Sys.BloomCountMax ? $"Plus0{(int)size}_Rarity0{card.rarity}" : ""; // the flower
    }

    void zoomIn()
    {
        if (m_currentState != CurrentState.Small) return;
        // A tap on the large picture reaches the filter behind it, too.
        (m_colCard.Enabled, m_colFilter.Enabled) = (false, true);
        m_colFilter.Object.Scale = new(AppView.FullScale);
        AppBasicCueSheet.ClickPlay();
        OnStart?.Invoke();
        m_transition.OnInit();
        LoadPicture(CardSize.Large);
        Move("In", () =>
        {
            m_currentState = CurrentState.Large;
            ShowBloomFlower(CardSize.Large);
        });
    }

    void zoomOut()
    {
        if (m_currentState != CurrentState.Large) return;
        AppBasicCueSheet.ClickPlay();
        LoadPicture(CardSize.Small);
        Move("Out", () =>
        {
            OnEnd?.Invoke();
            (m_colCard.Enabled, m_colFilter.Enabled) = (true, false);
            m_colFilter.Object.Scale = Vector3.One;
            m_currentState = CurrentState.Small;
            ShowBloomFlower(CardSize.Small);
        });
    }

    void Move(string state, Action onEnd)
    {
        m_currentState = CurrentState.Move;
        var zoomAnimation = AnimatorHelper.Get(m_animeMain);
        zoomAnimation.Stop();
        zoomAnimation.Play(state, _ => onEnd());
    }
}
