namespace Quorel.Core;

/// <summary>Called with the object whose animation, dialog or widget has finished.</summary>
public delegate void ObjectDelegate(SceneObject thing);
