namespace Game.UI;

public sealed partial class ChatWindow
{
    public enum Mode { Global = 0, Clan = 1, Blacklist = 2 }

    /// <summary>A line of the chat. The history and the row that shows it share it.</summary>
    public sealed class Message
    {
        private const string TEXT_COLOR = "BBBCE1", TALK = "Talk_";

        public int ClientId { get; init; } = SharedConsts.INVALID_CLIENT_ID;

        /// <summary>The sender's tag, shown where he has no title.</summary>
        public string Prefix { get; init; } = "";

        public int TitleId { get; init; }
        public string Name { get; set; } = "";
        public string Text { get; set; } = "";

        /// <summary>The text for the eye. Simulated players say the key of one, which everybody reads in his own language.</summary>
        public string Words =>
            Text.StartsWith(TALK, StringComparison.Ordinal) && TextStorage.TryGetText(Text, out string? line) ? line : Text;

        /// <summary>What the game adds below the text.</summary>
        public string SystemMessage { get; init; } = "";

        /// <summary>The clan's notice, which nobody has said.</summary>
        public bool ClanInfoMessage { get; init; }

        public Mode Mode { get; init; }

        public string FormattedName => Names.GetNameFormatted(ClientId, Name, TitleId, Prefix);

        /// <param name="maxLength">0 for the whole text.</param>
        /// <param name="nameColor">The rest has the colour of all lines.</param>
        public string GetFormattedLine(int maxLength, Color nameColor)
        {
            const string CUT = "...";
            string text = maxLength > 0 && Words.Length > maxLength ? Words[..Math.Max(0, maxLength - CUT.Length)] + CUT : Words;
            string line = $"[{PlexiText.EncodeColor(nameColor)}]{FormattedName}:[-] [{TEXT_COLOR}]{Names.GetMessageFormatted(text)}[-]";
            return SystemMessage.Length > 0 ? $"{line}\n{SystemMessage}" : line;
        }
    }
}
