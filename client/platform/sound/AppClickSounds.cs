namespace Quorel.Platform.Sound;

/// <summary>Adds a sound to the clicks of an object and gives its events, for the caller's own handler.</summary>
public static class AppClickSoundEvent
{
    public static TouchEvents Get(SceneObject clickedObject, AppSound.BasicSeCue cueName)
    {
        var events = TouchEvents.Of(clickedObject);
        events.Click += AppClickSoundHelper.Get(clickedObject, cueName).OnClickSound;
        return events;
    }
}

public static class AppClickSoundEventClick
{
    public static TouchEvents Get(SceneObject clickedObject) =>
        AppClickSoundEvent.Get(clickedObject, AppSound.BasicSeCue.Click);
}

public static class AppClickSoundEventClose
{
    public static TouchEvents Get(SceneObject clickedObject) =>
        AppClickSoundEvent.Get(clickedObject, AppSound.BasicSeCue.Close);
}

public static class AppClickSoundEventOk
{
    public static TouchEvents Get(SceneObject clickedObject) =>
        AppClickSoundEvent.Get(clickedObject, AppSound.BasicSeCue.Ok);
}

public static class AppClickSoundEventTab
{
    public static TouchEvents Get(SceneObject clickedObject) =>
        AppClickSoundEvent.Get(clickedObject, AppSound.BasicSeCue.Tab);
}

/// <summary>Gives an object the sound of a click, by code or by its template.</summary>
public sealed class AppClickSoundHelper : Component
{
    [Authored] public AppSound.BasicSeCue cueNameEnum;
    string m_cueName = "";

    public AppSound.BasicSeCue CueName
    {
        get => cueNameEnum;
        set => (cueNameEnum, m_cueName) = (value, AppSound.GetCueNameBasicSe(value));
    }

    public static AppClickSoundHelper Get(SceneObject soundingObject) => soundingObject.GetOrAdd<AppClickSoundHelper>();

    public static AppClickSoundHelper Get(SceneObject soundingObject, AppSound.BasicSeCue cueName)
    {
        var helper = Get(soundingObject);
        helper.CueName = cueName;
        return helper;
    }

    protected override void Begin()
    {
        // Code that has set the cue has also added the handler.
        if (m_cueName != "") return;
        CueName = cueNameEnum;
        App.Assert(m_cueName != "", "CueName is null:" + cueNameEnum);
        if (m_cueName != "") TouchEvents.Of(Object).Click += OnClickSound;
    }

    /// <summary>Plays the sound, unless the object can't be touched.</summary>
    public void OnClickSound(SceneObject? go)
    {
        if (Object.Get<TouchArea>() is { Enabled: true })
            AppAnimationSoundManager.Instance?.PlaySe(AppSound.BasicSeCueSheetName,
                AppSound.BasicSeCueSheetPath, m_cueName);
    }
}
