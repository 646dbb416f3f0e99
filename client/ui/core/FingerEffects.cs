namespace Quorel.Ui.Core;

/// <summary>An effect that shows where a finger is on the screen.</summary>
interface IFingerEffect
{
    /// <param name="pos">The finger's place in the scene.</param>
    void On(Vector3 pos);
    void Off();
}

/// <summary>Shows an effect for each of the first two fingers on the screen.</summary>
sealed class FingerEffects<T>(string path) where T : Component, IFingerEffect
{
    readonly T?[] m_effects = new T?[2];

    public void Create(Tag tagName)
    {
        for (int i = 0; i < m_effects.Length; i++)
            m_effects[i] = AppUIManager.CreateInstance(path, App.UI.System, tagName).Get<T>();
    }

    public void Delete() => Array.Clear(m_effects);

    public void Update()
    {
        for (int i = 0; i < m_effects.Length; i++)
        {
            if (m_effects[i].LiveOrNull() is not { } effect) continue;
            if (FindFingerPosition(i) is { } position) effect.On(position);
            else effect.Off();
        }
    }

    /// <summary>A finger's place in the scene; null when there are fewer fingers.</summary>
    static Vector3? FindFingerPosition(int index)
    {
        foreach (var finger in Scene.Current.Touches.Fingers)
            if (finger.Phase != TouchPhase.Ended && index-- == 0)
                return AppUIManager.GetCamera(App.UI.System).ScreenToScene(new(finger.Place, 0));
        return null;
    }
}
