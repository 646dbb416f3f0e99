/*
 * Turns the command line into one Options object, from which Program opens the window, the content
 * and the server. Read starts from the defaults and lets each pair of name and value replace one
 * of them. The first pair that fails ends the reading, and the half-filled object is dropped.
 */
using Quorel.Server;

namespace Quorel.Desktop;

/// <summary>What the program is told on its command line.</summary>
sealed record Options
{
    static readonly string s_usage = $"""
        --content FOLDER    the packed content
        --files FOLDER      where the game keeps its files and the local server its players
        --profile NAME      how a new player starts: {Profiles.Names}
        --size WxH          the window's size
        --play FILE         plays a play and ends
        --pictures FOLDER   where the play's pictures go
        """;

    public string Content { get; private set; } = Path.Combine(".build", "content");
    /// <summary>
    /// DoNotVerify gives the path even when the folder doesn't exist yet; otherwise it would come
    /// back empty and "Quorel" would be relative to the working folder.
    /// </summary>
    public string Files { get; private set; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify), "Quorel");
    public string Profile { get; private set; } = "new";
    public (int Width, int Height) Size { get; private set; } = (1136, 640);
    /// <summary>
    /// Null when a person plays; otherwise Program uses a fixed seed and doesn't lock the files
    /// folder.
    /// </summary>
    public string? Play { get; private set; }
    public string? Pictures { get; private set; }

    /// <summary>
    /// Reads the command line. Returns null, with a message on the console, when something in it can't be understood.
    /// </summary>
    public static Options? Read(string[] arguments)
    {
        var options = new Options();
        for (int i = 0; i < arguments.Length; i += 2)
        {
            // A name at the end without a value gets "", which counts as not understood, whichever
            // name it is.
            string optionValue = i + 1 < arguments.Length ? arguments[i + 1] : "";
            bool isKnown = optionValue != "";
            switch (arguments[i])
            {
                case "--content": options.Content = optionValue; break;
                case "--files": options.Files = optionValue; break;
                case "--profile" when Profiles.IsKnown(optionValue): options.Profile = optionValue; break;
                case "--play": options.Play = optionValue; break;
                // The guard keeps "" from CreateDirectory, which would throw.
                case "--pictures" when isKnown:
                    options.Pictures = Directory.CreateDirectory(optionValue).FullName; break;
                // "1280x720" gives 1280 and 720; "1280" or "1x2x3" doesn't match and falls to
                // default.
                case "--size"
                    when optionValue.Split('x') is [var w, var h] && int.TryParse(w, out int width)
                        && int.TryParse(h, out int height):
                    options.Size = (width, height);
                    break;
                default: isKnown = false; break;
            }
            if (isKnown) continue;
            string argument = $"{arguments[i]} {optionValue}".TrimEnd();
            Console.Error.WriteLine($"Quorel doesn't know what \"{argument}\" means. It knows:\n{s_usage}");
            return null;
        }
        return options;
    }
}
