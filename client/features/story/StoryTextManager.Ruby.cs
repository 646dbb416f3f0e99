using System.Text;

namespace Quorel.Features.Story;

// Readings in small letters over words, which scripts write as {word:reading}. The readings stand in two lines of their
// own, in letters half as wide as the text's.
public sealed partial class StoryTextManager
{
    const char WHITESPACE = '\u3000';

    /// <summary>What stands in the second line of readings over a letter that has no reading there.</summary>
    static readonly string s_noReading = new(WHITESPACE, 3);

    /// <summary>Splits a text into its letters and its tags in square brackets.</summary>
    static (string Plain, List<string> Tags) SplitTags(string text)
    {
        var letters = new StringBuilder();
        var tag = new StringBuilder();
        var tags = new List<string>();
        bool isInTag = false;
        foreach (char letter in text)
            if (letter == ']')
            {
                tags.Add(tag.Append(letter).ToString());
                tag.Clear();
                isInTag = false;
            }
            else if (letter == '[' || isInTag)
            {
                tag.Append(letter);
                isInTag = true;
            }
            else letters.Append(letter);
        return (letters.ToString(), tags);
    }

    /// <summary>
    /// Takes the readings out of a text, and puts them into two lines that lie over it. In the first line two small
    /// letters lie over each letter of the text. The second line has the readings of one or three small letters, which
    /// lie over the middle of a letter.
    /// </summary>
    static (string Text, string Ruby, string CentredReadings) LayRuby(string plainText)
    {
        const int smallLettersPerLetter = 2;
        var text = new StringBuilder();
        var ruby = new StringBuilder();
        var centredReadings = new StringBuilder();
        for (int i = 0; i < plainText.Length; i++)
        {
            if (plainText[i] == '{' && plainText.IndexOf('}', i) is var closingBrace and > 0)
            {
                string[] lettersAndReading = plainText[(i + 1)..closingBrace].Split(':', 2);
                string reading = lettersAndReading.Length > 1 ? lettersAndReading[1].Replace(":", "") : "";
                text.Append(lettersAndReading[0]);
                bool isForSecondLine = reading.Length is 1 or 3;
                if (isForSecondLine)
                {
                    ruby.Append(WHITESPACE, smallLettersPerLetter);
                    setRuby02Text(centredReadings,
                        reading.Length == 1 ? $"{WHITESPACE}{reading}{WHITESPACE}" : reading);
                }
                else
                {
                    ruby.Append(reading);
                    setRuby02Text(centredReadings, s_noReading);
                }
                i = closingBrace; // goes on behind the reading
            }
            else if (plainText[i] == '\n')
            {
                text.Append('\n');
                ruby.Append('\n');
                centredReadings.Append('\n');
            }
            else
            {
                text.Append(plainText[i]);
                ruby.Append(WHITESPACE, smallLettersPerLetter);
                setRuby02Text(centredReadings, s_noReading);
            }
        }
        return (text.ToString(), ruby.ToString(), centredReadings.ToString());
    }

    /// <summary>
    /// Appends the three small letters that lie over a letter of the text. The first of them has the same place as the
    /// last one over the letter before.
    /// </summary>
    static void setRuby02Text(StringBuilder smallLetters, string letters)
    {
        bool isLineEmpty = smallLetters.Length == 0 || smallLetters[^1] == '\n';
        if (isLineEmpty)
        {
            smallLetters.Append(letters);
            return;
        }
        char firstSmallLetter = letters[0];
        if (firstSmallLetter != WHITESPACE) smallLetters[^1] = firstSmallLetter; // both have the same place
        smallLetters.Append(letters.AsSpan(1));
    }
}
