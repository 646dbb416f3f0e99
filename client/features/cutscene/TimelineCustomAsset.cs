using System.Text.Json.Serialization;
using Quorel.Engine.Timelines;

namespace Quorel.Features.Cutscene;

/// <summary>A timeline that stores for each of its tracks the path of the object that the track drives.</summary>
public sealed class TimelineCustomAsset : TimelineAsset
{
    public List<string> m_paths { get; set; } = [];

    /// <summary>Runs whenever the tracks have been made ready to play.</summary>
    [JsonIgnore] public Action? onChangeBindingInfo { get; private set; }

    [ForPatches] public void Clear() => m_paths.Clear();
    [ForPatches] public void Add(string path) => m_paths.Add(path);
    [ForPatches] public int CountPath() => m_paths.Count;
    public string? GetPath(int index) => index < m_paths.Count ? m_paths[index] : null;
    [ForPatches] public void SetOnChangeBindingInfo(Action? action) => onChangeBindingInfo = action;
    protected override void OnBuilt() => onChangeBindingInfo?.Invoke();
}
