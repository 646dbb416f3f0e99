namespace Quorel.Core;

/// <summary>A screen, of which one of each class lives at a time.</summary>
public abstract class AppScene<T> : SingletonComponent<T> where T : AppScene<T>;
