namespace Quorel.Core;

/// <summary>Which edition and version this build is. One such record is delivered with each build.</summary>
public sealed class AppVersionData
{
    public sealed class AppVersion
    {
        public int major = 1, minor, maintenance, svnVer;

        public string Ver => $"{major}.{minor}.{maintenance}";
        public override string ToString() => Ver;
        public void Copy(AppVersion source) =>
            (major, minor, maintenance, svnVer) = (source.major, source.minor, source.maintenance, source.svnVer);
    }

    public sealed class Version
    {
        public AppVersion appVersion = new();

        /// <summary>The version number in every file of the settings.</summary>
        public ushort savedataVersion;

        /// <summary>The resource version that the delivered assets belong to.</summary>
        public uint manifestSupportVersion;

        [ForPatches] public void Copy(Version source)
        {
            appVersion.Copy(source.appVersion);
            (savedataVersion, manifestSupportVersion) = (source.savedataVersion, source.manifestSupportVersion);
        }
    }

    public Version mVersion = new();
    public OvoChannel m_OvoChannel = OvoChannel.ios_nim;

    /// <summary>Game servers to ask when no config.json was delivered.</summary>
    public List<string> ServerAddresses = [];

    public Version Platform => mVersion;
    public bool isIos => m_OvoChannel.isIOS();
    public bool isAndroid => m_OvoChannel.isAndroid();
    public bool isAndroidNim => m_OvoChannel.isAndroidNim();
    public bool isAndroidUO => m_OvoChannel.isAndroidUo();
    public bool isAndroidCps => m_OvoChannel.isAndroidCps();
}
