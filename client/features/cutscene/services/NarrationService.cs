using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>
/// How a narrator's text should come and go. It is always written letter by letter, whatever the action.
/// </summary>
public enum FNarrationAction { On_Off, On_Out, In_Off, In_Out }

/// <summary>The narrator's text to show.</summary>
[Authored]
public sealed class FNarrationData
{
    public int m_narrationId, m_fontSize = 24;
    public FNarrationAction m_action;
}

/// <summary>The place for the narrator's texts. The letters appear in step with the cut-scene's time.</summary>
public sealed class NarrationScript : Component
{
    [Authored] public Animator? ctrlNarrationAnimator;
    [Authored] public LetterByLetter NarrationLabelFxText = null!;

    public void Pause() => NarrationLabelFxText.Pause();
    public void Resume() => NarrationLabelFxText.Resume();
    [ForPatches] public void PlayAnimation() => NarrationLabelFxText.Play();
    [ForPatches] public void ResetAnimation() => NarrationLabelFxText.Reset();
    public void UpdateAnimation(float seconds) => NarrationLabelFxText.Advance(seconds);
}

/// <summary>Writes the narrator's texts into the one place for them.</summary>
public abstract class NarrationService : Component
{
    readonly RowTable<int, ReelNarrationScriptableData> m_narrations = new(static row => row.narrationId);
    NarrationScript? m_script;

    public void SetNarrationObj(SceneObject thing)
    {
        m_script = thing.FindFirst<NarrationScript>();
        if (m_script != null) m_script.NarrationLabelFxText.MovesItself = false;
    }

    public void AddFromAsset(ICutsceneRows<ReelNarrationScriptableData>? rows) => m_narrations.Add(rows);
    public void AddFromPath<T>(string path, Tag tagName)
        where T : class, ICutsceneRows<ReelNarrationScriptableData> =>
            AddFromAsset(AppResourceManager.Load<T>(path, tagName));

    /// <summary>Begins to write a text; null when the place or the table of texts is missing.</summary>
    public NarrationScript? GetScript(FNarrationData narrationData)
    {
        if (!m_script.IsLive() || m_narrations.IsEmpty) return null;
        var letters = m_script.NarrationLabelFxText;
        var label = letters.Object.Get<Label>()!;
        label.Text = m_narrations[narrationData.m_narrationId]?.body ?? "";
        label.FontSize = narrationData.m_fontSize;
        letters.Play();
        return m_script;
    }

    public void Reset(NarrationScript? script)
    {
        if (script.IsLive()) script.NarrationLabelFxText.Object.Get<Label>()!.Text = "";
    }

    public void Dispose() => m_narrations.Clear();
}

public sealed class ReelNarrationManager : NarrationService;
public sealed class TimelineNarrationManager : NarrationService;
