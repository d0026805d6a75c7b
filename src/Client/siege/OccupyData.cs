namespace Marrowgate.Client;

/// <summary>Who stands in a siege's centre, and how far he is with taking it. The clock runs by itself between the server's news.</summary>
public sealed class OccupyData
{
    public float occuTime, maxOccTime = 30;
    public CityFightAscription ascription = CityFightAscription.System;
    public int unionId, unionSign, state;
    public string occuName = "{系统守军}";

    public float Pesent => Function.Share(occuTime, maxOccTime);
    public int Percent => (int)(Pesent * 100);

    public void Next(float delTime)
    {
        if (state == SiegeOccupation.Running)
            occuTime = MathF.Min(maxOccTime, occuTime + delTime);
    }

    public void Reset(float occTime, int state, CityFightAscription ascription) => (occuTime, this.state, this.ascription) = (occTime, state, ascription);
}
