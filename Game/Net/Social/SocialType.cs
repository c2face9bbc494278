namespace Game.Net;

/// <summary>The system that a platform account belongs to. The name is the prefix of its platform ids.</summary>
public enum SocialType
{
    Invalid = 0,
    Editor = 1,
    Empty = 2,
    GooglePlay = 101,
    GameCenter = 102,
    AppGallery = 103,
    WebVk = 201,
    WebFb = 202,
    WebOk = 203,
    WebYa = 204,
    WebStandalone = 205,
    WebPelgar = 206,
}
