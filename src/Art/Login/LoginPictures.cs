using Marrowgate.Art.Packing;

namespace Marrowgate.Art.Login;

/// <summary>What the pages of the title screen show beside its painting.</summary>
public static class LoginPictures
{
    public static readonly Bundle Bundle = new("login", nameof(Login))
    {
        Pictures = () => [LandMap.Picture, Compass.Picture, .. Lands.Lights, .. ServerStates.All],
    };
}
