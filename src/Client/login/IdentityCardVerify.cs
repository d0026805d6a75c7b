using System.Globalization;
using System.Text.RegularExpressions;

namespace Marrowgate.Client;

/// <summary>Tells whether a number can be that of a national identity card. Whose it is, the server finds out.</summary>
public sealed partial class IdentityCardVerify : SingleFile<IdentityCardVerify>
{
    const string Provinces = "11x22x35x44x53x12x23x36x45x54x13x31x37x46x61x14x32x41x50x62x15x33x42x51x63x21x34x43x52x64x65x71x81x82x91";
    static readonly int[] Weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];
    const string CheckCharacters = "10x98765432";

    public bool IsValid(string number) => CheckIDCard18(number) || CheckIDCard15(number);

    public bool CheckIDCard18(string idNumber)
    {
        if (!Has18().IsMatch(idNumber) || !IsPlaceAndDay(idNumber[..2], idNumber[6..14]))
            return false;
        int sum = 0;
        for (int i = 0; i < 17; i++)
            sum += (idNumber[i] - '0') * Weights[i];
        return char.ToLowerInvariant(idNumber[17]) == CheckCharacters[sum % 11];
    }

    /// <summary>The old ones have a year of two digits and no check character.</summary>
    public bool CheckIDCard15(string Id) => Has15().IsMatch(Id) && IsPlaceAndDay(Id[..2], "19" + Id[6..12]);

    static bool IsPlaceAndDay(string province, string day) =>
        Provinces.Contains(province) && DateTime.TryParseExact(day, "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out _);

    [GeneratedRegex(@"^[0-9]{17}[0-9Xx]\z")]
    private static partial Regex Has18();
    [GeneratedRegex(@"^[0-9]{15}\z")]
    private static partial Regex Has15();
}
