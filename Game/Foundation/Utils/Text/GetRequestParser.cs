namespace Game.Foundation;

/// <summary>Reads the query of a request address.</summary>
public static class GetRequestParser
{
    /// <summary>Names and their fully percent-decoded values. Of a name that occurs twice, the first value counts.</summary>
    public static Dictionary<string, string> GetParams(string request)
    {
        var result = new Dictionary<string, string>();
        if (request.Split('?') is not [_, string query])
            return result;

        foreach (string piece in query.Split('&'))
        {
            if (piece.Split('=') is [string name, string value])
                result.TryAdd(name, Decode(value));
        }

        return result;
    }

    private static string Decode(string value)
    {
        while (Uri.UnescapeDataString(value) is var decoded && decoded != value)
            value = decoded;
        return value;
    }
}
