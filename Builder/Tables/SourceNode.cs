namespace Builder;

/// <summary>A piece of a table source, before any type is known.</summary>
public abstract record SourceNode(Place Place);

/// <summary>What stands after a colon or in a cell. Whether it is a word, a list or a record depends on the field that it fills.</summary>
public sealed record TextNode(string Text, Place Place) : SourceNode(Place);

public sealed record ListNode(List<SourceNode> Items, Place Place) : SourceNode(Place);

/// <summary>Fields by path, in the order written. Records that stand at the top of a file have the empty key.</summary>
public sealed record MapNode(List<(string Key, SourceNode Value)> Entries, Place Place) : SourceNode(Place);
