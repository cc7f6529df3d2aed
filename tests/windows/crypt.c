/* Stands beside the packed program as bcrypt.dll and ncrypt.dll, for what Wine 10 lacks of them: PBKDF2 by
   BCryptKeyDerivation, and keys in a key storage. All else goes on to Wine's own, by the jumps in forward.h, which
   build-crypt writes. Windows needs none of this. */
#include <windows.h>
#include <bcrypt.h>
#include <stdio.h>
#include <stdlib.h>
#include <string.h>

static HMODULE own;
static FARPROC find(const char *name) { return GetProcAddress(own, name); }
#define REAL(name) ((typeof(&name))find(#name))

#include "forward.h"

BOOL WINAPI DllMain(HINSTANCE module, DWORD reason, void *reserved) {
    if (reason == DLL_PROCESS_ATTACH) {
        own = LoadLibraryW(L"C:\\windows\\system32\\" LIBRARY);
        if (!own || own == module) return FALSE;
        forward_all();
    }
    return TRUE;
}

#ifdef FOR_BCRYPT

#define PBKDF2 ((BCRYPT_ALG_HANDLE)0x331)
#define PASSWORD_MAGIC 0x44575350

struct password { ULONG magic, size; UCHAR bytes[]; };

NTSTATUS WINAPI BCryptGenerateSymmetricKey(BCRYPT_ALG_HANDLE algorithm, BCRYPT_KEY_HANDLE *key, UCHAR *object,
                                           ULONG object_size, UCHAR *secret, ULONG size, ULONG flags) {
    if (algorithm != PBKDF2)
        return REAL(BCryptGenerateSymmetricKey)(algorithm, key, object, object_size, secret, size, flags);
    struct password *password = malloc(sizeof *password + size);
    *password = (struct password){PASSWORD_MAGIC, size};
    memcpy(password->bytes, secret, size);
    *key = password;
    return 0;
}

NTSTATUS WINAPI BCryptDestroyKey(BCRYPT_KEY_HANDLE key) {
    if (((struct password *)key)->magic != PASSWORD_MAGIC) return REAL(BCryptDestroyKey)(key);
    free(key);
    return 0;
}

NTSTATUS WINAPI BCryptKeyDerivation(BCRYPT_KEY_HANDLE key, BCryptBufferDesc *parameters, UCHAR *out, ULONG size,
                                    ULONG *written, ULONG flags) {
    struct password *password = key;
    BCryptBuffer salt = {0};
    WCHAR hash[32] = L"";
    ULONGLONG rounds = 0;
    for (ULONG i = 0; i < parameters->cBuffers; i++) {
        BCryptBuffer *buffer = &parameters->pBuffers[i];
        if (buffer->BufferType == KDF_SALT) salt = *buffer;
        if (buffer->BufferType == KDF_ITERATION_COUNT) memcpy(&rounds, buffer->pvBuffer, buffer->cbBuffer);
        if (buffer->BufferType == KDF_HASH_ALGORITHM) memcpy(hash, buffer->pvBuffer, buffer->cbBuffer);
    }
    BCRYPT_ALG_HANDLE mac;
    NTSTATUS status = REAL(BCryptOpenAlgorithmProvider)(&mac, hash, NULL, BCRYPT_ALG_HANDLE_HMAC_FLAG);
    if (status) return status;
    status = REAL(BCryptDeriveKeyPBKDF2)(
        mac, password->bytes, password->size, salt.pvBuffer, salt.cbBuffer, rounds, out, size, 0);
    REAL(BCryptCloseAlgorithmProvider)(mac, 0);
    *written = size;
    return status;
}

#else

/* Whoever can't be served is told so, and what it was stands in the log. */
#define NOT_SUPPORTED 0x80090029

struct property { struct property *next; WCHAR name[64]; ULONG size; UCHAR value[]; };
struct key { BCRYPT_ALG_HANDLE algorithm; BCRYPT_KEY_HANDLE pair; struct property *properties; };

static const UCHAR pkcs8_head[] = {
    0x30, 0x81, 0x87, 2, 1, 0, 0x30, 0x13, 6, 7, 0x2A, 0x86, 0x48, 0xCE, 0x3D, 2, 1, 6, 8, 0x2A, 0x86, 0x48, 0xCE, 0x3D,
    3, 1, 7, 4, 0x6D, 0x30, 0x6B, 2, 1, 1, 4, 0x20};
static const UCHAR pkcs8_middle[] = {0xA1, 0x44, 3, 0x42, 0, 4};
enum { PKCS8_SIZE = sizeof pkcs8_head + 32 + sizeof pkcs8_middle + 64 };

static SECURITY_STATUS refuse(const char *what, const WCHAR *name) {
    fprintf(stderr, "ncrypt: %s %ls\n", what, name ? name : L"");
    return NOT_SUPPORTED;
}

static struct key *new_key(void) {
    struct key *key = calloc(1, sizeof *key);
    BCryptOpenAlgorithmProvider(&key->algorithm, L"ECDSA_P256", NULL, 0);
    return key;
}

SECURITY_STATUS WINAPI NCryptSetProperty(NCRYPT_HANDLE object, const WCHAR *name, UCHAR *value, DWORD size, DWORD flags) {
    struct key *key = (struct key *)object;
    struct property *property = malloc(sizeof *property + size);
    property->next = key->properties;
    wcsncpy(property->name, name, 63);
    property->size = size;
    memcpy(property->value, value, size);
    key->properties = property;
    return 0;
}

static void set_text(struct key *key, const WCHAR *name, const WCHAR *value) {
    NCryptSetProperty((NCRYPT_HANDLE)key, name, (UCHAR *)value, (wcslen(value) + 1) * sizeof(WCHAR), 0);
}

static NCRYPT_HANDLE describe(struct key *key) {
    ULONG length = 256;
    set_text(key, L"Algorithm Name", L"ECDSA_P256");
    set_text(key, L"Algorithm Group", L"ECDSA");
    set_text(key, L"ECCCurveName", L"nistP256");
    NCryptSetProperty((NCRYPT_HANDLE)key, L"Length", (UCHAR *)&length, sizeof length, 0);
    return (NCRYPT_HANDLE)key;
}

SECURITY_STATUS WINAPI NCryptGetProperty(NCRYPT_HANDLE object, const WCHAR *name, UCHAR *out, DWORD size, DWORD *written,
                                         DWORD flags) {
    struct property *property = ((struct key *)object)->properties;
    while (property && wcscmp(property->name, name)) property = property->next;
    if (!property) return 0x80090011; /* not found */
    *written = property->size;
    if (!out) return 0;
    if (size < property->size) return 0x80090028; /* buffer too small */
    memcpy(out, property->value, property->size);
    return 0;
}

SECURITY_STATUS WINAPI NCryptOpenStorageProvider(NCRYPT_HANDLE *provider, const WCHAR *name, DWORD flags) {
    *provider = (NCRYPT_HANDLE)calloc(1, sizeof(struct key));
    return 0;
}

SECURITY_STATUS WINAPI NCryptCreatePersistedKey(NCRYPT_HANDLE provider, NCRYPT_HANDLE *out, const WCHAR *algorithm,
                                                const WCHAR *name, DWORD legacy, DWORD flags) {
    if (wcscmp(algorithm, L"ECDSA_P256") && wcscmp(algorithm, L"ECDSA")) return refuse("a key for", algorithm);
    struct key *key = new_key();
    *out = describe(key);
    return BCryptGenerateKeyPair(key->algorithm, &key->pair, 256, 0);
}

SECURITY_STATUS WINAPI NCryptFinalizeKey(NCRYPT_HANDLE key, DWORD flags) {
    return BCryptFinalizeKeyPair(((struct key *)key)->pair, 0);
}

SECURITY_STATUS WINAPI NCryptFreeObject(NCRYPT_HANDLE object) {
    struct key *key = (struct key *)object;
    for (struct property *next, *each = key->properties; each; each = next) next = each->next, free(each);
    if (key->pair) BCryptDestroyKey(key->pair);
    if (key->algorithm) BCryptCloseAlgorithmProvider(key->algorithm, 0);
    free(key);
    return 0;
}

SECURITY_STATUS WINAPI NCryptDeleteKey(NCRYPT_HANDLE key, DWORD flags) { return NCryptFreeObject(key); }

SECURITY_STATUS WINAPI NCryptImportKey(NCRYPT_HANDLE provider, NCRYPT_HANDLE unwrap, const WCHAR *type, NCryptBufferDesc *parameters,
                                       NCRYPT_HANDLE *out, UCHAR *data, DWORD size, DWORD flags) {
    struct { BCRYPT_ECCKEY_BLOB head; UCHAR bytes[96]; } blob = {{BCRYPT_ECDSA_PRIVATE_P256_MAGIC, 32}};
    struct key *key = new_key();
    *out = describe(key);
    if (!wcscmp(type, L"PKCS8_PRIVATEKEY")) {
        if (size != PKCS8_SIZE || memcmp(data, pkcs8_head, sizeof pkcs8_head)) return refuse("to import", type);
        memcpy(blob.bytes, data + size - 64, 64);
        memcpy(blob.bytes + 64, data + sizeof pkcs8_head, 32);
        data = (UCHAR *)&blob, size = sizeof blob, type = BCRYPT_ECCPRIVATE_BLOB;
    }
    return BCryptImportKeyPair(key->algorithm, NULL, type, &key->pair, data, size, 0);
}

SECURITY_STATUS WINAPI NCryptExportKey(NCRYPT_HANDLE object, NCRYPT_HANDLE wrap, const WCHAR *type, NCryptBufferDesc *parameters, UCHAR *out,
                                       DWORD size, DWORD *written, DWORD flags) {
    struct key *key = (struct key *)object;
    if (wcscmp(type, L"PKCS8_PRIVATEKEY")) return BCryptExportKey(key->pair, NULL, type, out, size, written, 0);
    *written = PKCS8_SIZE;
    if (!out) return 0;
    struct { BCRYPT_ECCKEY_BLOB head; UCHAR bytes[96]; } blob;
    ULONG exported;
    SECURITY_STATUS status =
        BCryptExportKey(key->pair, NULL, BCRYPT_ECCPRIVATE_BLOB, (UCHAR *)&blob, sizeof blob, &exported, 0);
    memcpy(out, pkcs8_head, sizeof pkcs8_head), out += sizeof pkcs8_head;
    memcpy(out, blob.bytes + 64, 32), out += 32;
    memcpy(out, pkcs8_middle, sizeof pkcs8_middle), out += sizeof pkcs8_middle;
    memcpy(out, blob.bytes, 64);
    return status;
}

SECURITY_STATUS WINAPI NCryptSignHash(NCRYPT_HANDLE key, void *padding, UCHAR *hash, DWORD hash_size, UCHAR *out, DWORD size,
                                      DWORD *written, DWORD flags) {
    return BCryptSignHash(((struct key *)key)->pair, NULL, hash, hash_size, out, size, written, 0);
}

SECURITY_STATUS WINAPI NCryptVerifySignature(NCRYPT_HANDLE key, void *padding, UCHAR *hash, DWORD hash_size, UCHAR *signature,
                                             DWORD size, DWORD flags) {
    return BCryptVerifySignature(((struct key *)key)->pair, NULL, hash, hash_size, signature, size, 0);
}

#endif
