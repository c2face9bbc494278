namespace Game.Net;

/// <summary>The game on the publisher's page, whose users have an account there.</summary>
public static class PelgarWebHelper
{
    public static bool IsActivated() => WebGL.IsActivated(out _);

    public static bool GetUser(out string userId, out string nick, out string jwtToken)
    {
        PelgarJWTToken? token = WebGL.JwtToken;
        userId = token?.uid ?? "";
        nick = token?.nick ?? "";
        jwtToken = token == null ? "" : WebGL.JwtTokenString;
        return token != null;
    }

    public static class WebGL
    {
        /// <summary>Null until the page has signed somebody in.</summary>
        public static PelgarJWTToken? JwtToken { get; set; }

        public static string JwtTokenString { get; set; } = "";

        public static bool IsActivated(out InitResult init)
        {
            init = new InitResult { result = JwtToken != null };
            return init.result;
        }
    }

    /// <summary>Who the token is about.</summary>
    public sealed class PelgarJWTToken
    {
        public string? cntry;
        public string? fac;
        public string? iss;
        public string? kid;
        public string? lng;
        public string? nick;
        public string? uid;
    }
}
