namespace Quorel.Core;

/// <summary>Hears that an animation, a dialog or a widget has finished, with the object concerned.</summary>
public delegate void ObjectDelegate(SceneObject thing);
