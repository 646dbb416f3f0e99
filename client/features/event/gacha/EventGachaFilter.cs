using System.Collections;

namespace Quorel.Features.Event.Gacha;

/// <summary>The page goes dark, and Pebblo leans in to see better.</summary>
public sealed class EventGachaFilter : Component
{
    [Authored, Plays("Filter_In", "Filter_Out")] Animator m_anime = null!;
    [Authored] TouchArea m_col = null!;
    [Authored] SceneObject m_linkPebblo = null!, m_tapHint = null!;

    /// <summary>Shown while nothing goes on without a tap.</summary>
    public SceneObject Hint => m_tapHint;

    /// <summary>A finger anywhere, or the back key.</summary>
    public void OnTap(Action tap)
    {
        TouchEvents.Of(m_col).Click = _ => tap();
        AppAndroidBackManager.Cover(Object, tap);
    }

    protected override void Begin() => AppSceneEventGacha.PutPebblo(m_linkPebblo);

    public IEnumerator Play(string state)
    {
        m_anime.Play(state, 0);
        while (m_anime.Progress < 1) yield return null;
    }
}
