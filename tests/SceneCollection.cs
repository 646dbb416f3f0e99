namespace Quorel.Tests;

/// <summary>Tests that run a scene: there is one at a time, so they go one after another.</summary>
[CollectionDefinition("scene", DisableParallelization = true)]
public sealed class SceneCollection;
