namespace Quorel.Features.Story;

/// <summary>The constants that all parts of the story player share.</summary>
public sealed class StorySetting : Component
{
    public const string kStoryResourcesDataPath = "DataAsset/Story", kStoryMasterBasicName = "Master_Basic",
        kStoryBasicName = "_Basic", kStoryScenarioName = "_Scenario";

    public const string IdTitle = "Title", IdTitleOff = "TitleOff", IdSubTitle = "SubTitle",
        IdSubTitleOff = "SubTitleOff", IdText = "Text", IdSynchro = "Synchro", IdMonologue = "Monologue",
        IdMonologueEnd = "MonologueEnd", IdCharacter = "Character", IdCharacterOff = "CharacterOff", IdFace = "Face",
        IdFaceOff = "FaceOff", IdBg = "Bg", IdBgOff = "BgOff", IdObj = "Obj", IdObjOff = "ObjOff",
        IdEmotion = "Emotion", IdEmotionOff = "EmotionOff", IdFadeIn = "FadeIn", IdFadeOut = "FadeOut",
        IdAnime = "Anime", IdAnimeOff = "AnimeOff", IdSe = "Se", IdSeOff = "SeOff", IdSeAllOff = "SeAllOff",
        IdBgm = "Bgm", IdBgmOff = "BgmOff", IdBlossom = "Blossom", IdBlossomOff = "BlossomOff",
        IdReflection = "Reflection", IdReflectionOff = "ReflectionOff", IdSpeedLine = "SpeedLine",
        IdSpeedLineOff = "SpeedLineOff", IdJump = "Jump", IdChoice = "Choice", IdChoiceEnd = "ChoiceEnd",
        IdTween = "Tween", IdWait = "Wait", IdVibrate = "Vibrate", IdStoryClear = "StoryClear",
        IdStoryContinue = "StoryContinue", IdStoryEnd = "StoryEnd", IdScenarioLabel = "ScenarioLabel",
        IdStill = "Still", IdStillOff = "StillOff", IdUi = "Ui", IdUiOff = "UiOff", IdZoreStart = "ZoreStart",
        IdZore = "Zore", IdZoreRead = "ZoreRead", IdZoreEnd = "ZoreEnd", IdZoreOn = "ZoreOn", IdEffInOut = "EffInOut",
        IdEffIn = "EffIn", IdEffOut = "EffOut", IdDuzurStart = "DuzurStart", IdDuzur = "Duzur", IdDuzurOn = "DuzurOn",
        IdDuzurEnd = "DuzurEnd";

    public const string ArgsEmotionReverse = "Reverse", ArgsEmotionRight = "Right";
    public const int kDefaultFontSize = 28, kDefaultMonologueFontSize = 24;

    /// <summary>Seconds of a fade whose row names no time.</summary>
    public const float kDefaultFade = 0.5f;
    public const string kDefaultMaskColor = "000000";

    /// <summary>The mark in texts that is replaced by the player's name.</summary>
    public const string kReplacePlayerName = "《User》";
    public const string kPlayerame = "ヒロイン", kPlayerColor = "F9A1D0", kPlayerDefaultColor = "000000";

    /// <summary>A command's answer to whether it is done. Both kWait and kHistory mean: not yet.</summary>
    public const sbyte kNoWait = 0, kWait = 1, kHistory = 2;
    public const string kSoundVoice = "voice", kSoundBgm = "bgm", kSoundSe = "se";

    /// <summary>
    /// Seconds that auto mode waits: after the voice of a line, and after the last letter of a line without a voice.
    /// </summary>
    public const float kAutoWaitTime = 1.5f, kAutoWaitTimeText = 2;
    public const string kDefaultTextColor = "[323232]";
    public const int kSpringStrength = 8;

    public static class WaitType
    {
        public const string Wait = "", NoWait = "NoWait";
    }

    public static class AnimeCommand
    {
        public const string Jump01 = "Jump01", Jump02 = "Jump02", Jump03 = "Jump03";
        public const string Jump01_animeName = "ChrAct_01", Jump02_animeName = "ChrAct_02",
            Jump03_animeName = "ChrAct_03";
    }
}
