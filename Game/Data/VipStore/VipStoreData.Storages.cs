/*
 * Looks texts and pictures up by walking arrays from front to back, so order matters and the first
 * match wins. In both text classes the outer TryGetValue asks each value in turn, and a value
 * hands out its text whether or not the language fits; only the returned bool says whether it
 * does. Pictures are matched by name alone, and a unit resolves its sprite when it is first read.
 * Nothing here throws for a missing entry: callers get false, null or a placeholder.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <content>Texts by language, texts by key, and pictures by name.</content>
public sealed partial class VipStoreData
{
    /// <summary>A text in several languages. One that it lacks doesn't read as another.</summary>
    public sealed class Locale
    {
        public const string VALUES = "_values";
        public const string DEFAULT_VALUE = "[no text]";

        public Value[] Values { get; set; } = [];

        /// <summary>In the game's language.</summary>
        public string GetValue() => TryGetValue(TextStorage.Language, out string text) ? text : DEFAULT_VALUE;

        /// <param name="text">Without the language, the last text that there is.</param>
        public bool TryGetValue(Language language, out string text)
        {
            // Stands only if there are no values, since each pass of the loop overwrites it. With
            // texts for languages A and B, asking for C returns false and leaves B's text here;
            // GetValue drops that and gives the placeholder.
            text = DEFAULT_VALUE;
            foreach (Value value in Values)
            {
                if (value.TryGetValue(language, out text))
                    return true;
            }

            return false;
        }

        public sealed class Value
        {
            public const string LANGUAGE = "_language";
            public const string VALUE = "_value";

            public Value()
            {
            }

            public Value(Language language, string text)
            {
                Language = language;
                Text = text;
            }

            public Language Language { get; private set; }
            public string Text { get; private set; } = "";

            public Language GetLanguage() => Language;

            public string GetValue() => Text;

            public void SetValue(string text) => Text = text;

            /// <param name="value">The text, whatever its language.</param>
            public bool TryGetValue(Language language, out string value)
            {
                // Set before the comparison, because the fallback to the last text rests on a
                // failed match still handing its text out.
                value = Text;
                return language == Language;
            }
        }
    }

    /// <summary>The store's own texts, by key.</summary>
    public sealed class LocalesStorage
    {
        public const string DEFAULT_VALUE = "[no text]";

        public Unit[] Units { get; private set; } = [];

        public string[] GetIds() => Array.ConvertAll(Units, unit => unit.Id);

        /// <summary>Empty for a text that isn't there.</summary>
        public string GetValue(string id, Language language) => TryGetValue(id, language, out string text) ? text : "";

        public bool TryGetValue(string id, Language language, out string text)
        {
            foreach (Unit unit in Units)
            {
                // A unit that has the id but lacks the language doesn't end the search, so a later
                // unit with the same id can still answer.
                if (unit.TryGetValue(id, language, out text))
                    return true;
            }

            // Wipes what the last unit left behind, which may be a text in another language. A
            // miss here therefore gives the placeholder, unlike one in Locale.
            text = DEFAULT_VALUE;
            return false;
        }

        public sealed class Unit
        {
            public string Id { get; private set; } = "";
            public Value[] Values { get; private set; } = [];

            /// <param name="text">Without the language, the last text that the unit has.</param>
            public bool TryGetValue(string id, Language language, out string text)
            {
                text = DEFAULT_VALUE;
                if (id != Id)
                    return false;

                foreach (Value value in Values)
                {
                    if (value.TryGetValue(language, out text))
                        return true;
                }

                return false;
            }

            public sealed class Value
            {
                public Language Language { get; private set; }
                public string Text { get; private set; } = "";

                /// <inheritdoc cref="Locale.Value.TryGetValue"/>
                public bool TryGetValue(Language language, out string value)
                {
                    value = Text;
                    return language == Language;
                }
            }
        }
    }

    public sealed class SpritesStorage
    {
        public Unit[] Units { get; private set; } = [];

        public IEnumerable<string> GetNames() => Units.Select(unit => unit.Name);

        /// <summary>
        /// The storage's own array, so replacing an element changes the storage. The overload with
        /// a tag builds a new one.
        /// </summary>
        public Unit[] GetUnits() => Units;

        public Unit[] GetUnits(string tag) => Array.FindAll(Units, unit => unit.CheckTag(tag));

        public SpriteAsset? GetSprite(string? name) => TryGetSprite(name, out SpriteAsset? sprite) ? sprite : null;

        public bool TryGetSprite(string? name, [NotNullWhen(true)] out SpriteAsset? sprite)
        {
            // Only the first unit of that name counts: if it has no sprite the result is false,
            // even if a later one of the same name has one.
            sprite = Array.Find(Units, unit => unit.Name == name)?.Sprite;
            return sprite is not null;
        }

        public sealed class Unit
        {
            public Unit()
            {
            }

            /// <summary>
            /// Picture stays empty, so a unit made here with a null sprite never looks for one.
            /// </summary>
            public Unit(string name, string? tag, SpriteAsset? sprite)
            {
                Name = name;
                Tag = tag;
                Sprite = sprite;
            }

            public string Name { get; private set; } = "";

            /// <summary>What kind of picture it is, for whoever chooses one.</summary>
            public string? Tag { get; private set; }

            /// <summary>As "atlas/sprite", or the name of a whole picture.</summary>
            public string Picture { get; private set; } = "";

            // Found when it is first wanted, because this asset is read before the interface's pictures are open.
            [NonSerialized] private SpriteAsset? m_sprite;

            public SpriteAsset? Sprite
            {
                // Only a sprite that was found is kept. After a null the next read searches again,
                // so reading too early does no lasting harm.
                get => m_sprite ??= Picture.Length > 0 ? SpriteAsset.Find(Picture) : null;
                private init => m_sprite = value;
            }

            /// <summary>
            /// A null tag matches the units that have none.
            /// </summary>
            public bool CheckTag(string? tag) => Tag == tag;

            public bool TryGetSprite(string name, out SpriteAsset? sprite)
            {
                // Read before the names are compared, so even a mismatch can set off the search
                // for the picture. True means only that the name fits; the sprite may still be
                // null.
                sprite = Sprite;
                return name == Name;
            }
        }
    }
}
