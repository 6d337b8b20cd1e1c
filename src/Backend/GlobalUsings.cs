global using Google.Protobuf;
global using Pelico.Sdk.Accounts;

// The client's own records, not the messages of the same names.
