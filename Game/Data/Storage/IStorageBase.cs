namespace Game.Data;

/// <summary>A design table seen without its record type, for code that asks several tables.</summary>
public interface IStorageBase
{
    StorageType StorageType { get; }
    int MinId { get; }
    int MaxId { get; }
    int Count { get; }

    /// <summary>The records in the designers' order.</summary>
    IReadOnlyList<IStorageData> Records { get; }

    bool Contains(int id);
    object? GetAsObject(int id);
}

/// <summary>A record of a design table.</summary>
public interface IStorageData
{
    int Id { get; }
    string Name { get; }
}

/// <summary>Marks the record of values that hold for a whole table.</summary>
public interface IStorageConstants;
