namespace Marrowgate.Shared;

/// <summary>The ways to pay. The player chooses between the first two; the others are the stores that a build can belong to.</summary>
public enum PayChannel { Alipay = 1, Wechat = 2, Google = 4, Zoq = 5, Huawei = 6, Samsung = 7 }
