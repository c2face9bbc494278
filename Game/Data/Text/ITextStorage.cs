using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>The texts of one file in every language, seen without the type of their keys.</summary>
public interface ITextStorage
{
    /// <summary>Setting it reads nothing: a language is loaded when first needed.</summary>
    Language Language { get; set; }

    /// <summary>The file's path below a language's folder.</summary>
    string AssetPath { get; }

    /// <summary>What marks this file's rows in a translation table.</summary>
    string CsvLinePath { get; }

    bool IsLoaded(Language language);
    bool Load(Language language);
    bool LoadAll();
    void Unload(Language language);

    /// <summary>Applies one line of a text file.</summary>
    bool TrySetValue(Language language, string key, string? value);

    /// <summary>Writes the lines of the language's file.</summary>
    void Save(Language language, Action<string> writeLine);

    void ExportToCsv(CsvWriter writer, Language sourceLanguage, IReadOnlyList<Language> translations);
    void ImportFromCsv(CsvReader reader, Language sourceLanguage, IReadOnlyList<Language> translations, ImportResult result);
}

/// <summary>A text storage whose records can be copied by key.</summary>
public interface ITextStorage<in TKey> : ITextStorage
{
    void Copy(Language language, TKey srcKey, TKey dstKey);
    void Copy(TKey srcKey, TKey dstKey);
}

/// <summary>The records of a text storage, as design records read them.</summary>
public interface ITextStorage<in TKey, TValue> : ITextStorage<TKey> where TValue : class
{
    /// <summary>The record of the key; a missing one is created with empty texts.</summary>
    TValue Item(Language language, TKey key);

    /// <summary>The same in the current language.</summary>
    TValue Item(TKey key);

    bool TryGetValue(Language language, TKey key, [NotNullWhen(true)] out TValue? value);
    bool TryGetValue(TKey key, [NotNullWhen(true)] out TValue? value);
}

/// <summary>The texts of one key in one language.</summary>
public interface ITextData<out TKey, in TValue>
{
    TKey Key { get; }

    string Get(string fieldName, int fieldIndex);
    bool TrySetValue(string fieldName, int fieldIndex, string? value);
    void CopyValueTo(TValue other);
}
