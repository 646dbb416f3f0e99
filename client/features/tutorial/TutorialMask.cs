namespace Quorel.Features.Tutorial;

/// <summary>Points at a target and blocks other touches, with a hand for each third of the screen.</summary>
public sealed class TutorialMask : Component
{
    /// <summary>Blocks touches on the whole screen.</summary>
    [Authored] SceneObject m_col = null!;
    [Authored] SceneObject m_anchorT = null!, m_anchorC = null!, m_anchorB = null!;
    TutorialCursor[] m_hands = [];

    bool BlocksAllTouches { set => m_col.Active = value; }

    /// <summary>Called when the player taps beside the target.</summary>
    public Action? OnTapBeside { private get; set; }

    /// <summary>The objects that block touches. One of them is active whenever any touches are blocked.</summary>
    public IEnumerable<SceneObject> TouchBlockers => [m_col, .. m_hands.Select(static cursor => cursor.m_ctrlCol)];

    protected override void Begin()
    {
        m_hands = [.. new[] { m_anchorT, m_anchorC, m_anchorB }.Select(static anchor =>
            AppUIManager.CreateInstance<TutorialCursor>(TutorialMainManager.PathCursor,
                anchor, TutorialMainManager.TagName))];
        foreach (var side in m_hands.SelectMany(static cursor => cursor.m_ctrlCol.FindAll<TouchArea>()))
            TouchEvents.Of(side).Click += _ => OnTapBeside?.Invoke();
        OffAll(staysBlocked: false);
    }

    /// <summary>Blocks all touches but those on the guide's words.</summary>
    public void BlockTouches()
    {
        Object.Active = true;
        BlocksAllTouches = true;
    }

    public void Show(int handIndex, string state)
    {
        Object.Active = true;
        BlocksAllTouches = false;
        for (int i = 0; i < m_hands.Length; i++)
        {
            var cursor = m_hands[i];
            bool isPointing = i == handIndex && !string.IsNullOrWhiteSpace(state);
            cursor.BlocksTouches = isPointing;
            if (!isPointing)
            {
                cursor.Off();
                continue;
            }
            cursor.PlayGesture(state);
            cursor.In();
        }
    }

    public void Follow(int handIndex, (Vector2 Low, Vector2 High) target, (Vector2 Low, Vector2 High) litArea)
    {
        bool isAtUpperEdge = handIndex == (int)TutorialMainManager.AnchorType.T;
        m_hands[handIndex].Follow(target, litArea, fromBelow: isAtUpperEdge);
    }

    /// <param name="staysBlocked">Whether touches stay blocked.</param>
    public void OffAll(bool staysBlocked)
    {
        BlocksAllTouches = staysBlocked;
        foreach (var cursor in m_hands)
        {
            cursor.BlocksTouches = false;
            cursor.Off();
        }
    }
}
