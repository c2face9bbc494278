namespace Game.Net;

/// <summary>
/// The game on a page of its own, whose users sign in to a web account. The page hands over a token that the server checks.
/// </summary>
public static class StandaloneHelper
{
    public static bool IsActivated() => WebGL.IsActivated(out _);

    public static bool GetUser(out string userId, out string authProvider, out string jwtToken)
    {
        XsollaJWTToken? token = WebGL.JwtToken;
        userId = token?.sub ?? "";
        authProvider = token?.provider ?? "";
        jwtToken = token == null ? "" : WebGL.JwtTokenString;
        return token != null;
    }

    public static class WebGL
    {
        /// <summary>Null until the page has signed somebody in.</summary>
        public static XsollaJWTToken? JwtToken { get; set; }

        public static string JwtTokenString { get; set; } = "";

        public static bool IsActivated(out InitResult init)
        {
            init = new InitResult { result = JwtToken != null };
            return init.result;
        }
    }

    /// <summary>Who the token is about.</summary>
    public sealed class XsollaJWTToken
    {
        public string? email;
        public long exp;
        public long iat;
        public string? id;
        public bool is_master;
        public bool is_new;
        public string? iss;
        public string? picture;
        public bool promo_email_agreement;
        public string? provider;
        public int publisher_id;
        public string? sub;
        public string? type;
        public string? username;
        public string? xsolla_login_access_key;
        public string? xsolla_login_project_id;
    }
}
